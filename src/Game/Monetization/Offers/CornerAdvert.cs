using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters;
using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Shows an advert in the corner while no window is open, the camera shows nothing else, and the hero doesn't pay. The player may go on working beside it.</summary>
public sealed class CornerAdvert(AdvertCards cards, ICharactersController characters, CameraDirector director, CanvasSystem canvases) : ITickable
{
    public void Tick()
    {
        if (cards.IsWaiting && canvases.FocusHolder is null && director.IsIdle && characters.PlayerMain is { TriggerZone: not { IsTaking: true } })
            cards.ShowWaiting();
    }
}
