using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Progression.Hints;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Tells whether a window can open by itself without interrupting the player.</summary>
public sealed class IdlePlayer(IInputProvider input, ICharactersController characters, CameraDirector director, CanvasSystem canvases, UiAccentHandView? hand = null)
{
    /// <summary>Time without input after which the player counts as idle, in seconds.</summary>
    private const float IdleTime = 1;

    /// <summary>
    /// Whether the player gives no input, his hero isn't working at a resource or paying at a mark, no window is open, and nothing else is being shown to him.
    /// </summary>
    public bool IsIdle
        => input.InactivityDelayS >= IdleTime && characters.PlayerMain is { Blackboard.ResourceObject.Present: null, TriggerZone: null or { Use: not ZoneUse.Takes } }
            && director.IsIdle && canvases.FocusHolder is null && hand?.IsShow() != true;
}
