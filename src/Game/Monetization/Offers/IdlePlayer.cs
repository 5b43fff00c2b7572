using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression.Hints;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Tells whether the player is away, so that an advert or an offer can open by itself without interrupting him.</summary>
public sealed class IdlePlayer(
    IInputProvider input, ICharactersController characters, CameraDirector director, CanvasSystem canvases, GameConfig config, Clock clock,
    UiAccentHandView? hand = null) : ITickable
{
    /// <summary>Moment at which the player was last busy, in seconds of real time.</summary>
    private double _busyAt = clock.Realtime;

    /// <summary>
    /// Whether for <see cref="AdConfig.AdEventInactivityTime"/> the player has given no input, his hero has neither worked, fought nor paid, no window
    /// was open, and nothing else was shown to him.
    /// </summary>
    public bool IsIdle => clock.Realtime - _busyAt >= config.GetAdConfigData().AdEventInactivityTime;

    private bool IsBusy
        => input.InactivityDelayS <= 0 || characters.PlayerMain is not { TriggerZone: not { IsTaking: true } } hero || IsAtWork(hero.Blackboard)
            || !director.IsIdle || canvases.FocusHolder is not null || hand?.IsShow() == true;

    public void Tick()
    {
        if (IsBusy)
            _busyAt = clock.Realtime;
    }

    private static bool IsAtWork(CharacterBlackboard hero)
        => hero.ResourceObject.Present is not null || hero.Target.Present is not null || hero.TargetBuilding.Present is not null;
}
