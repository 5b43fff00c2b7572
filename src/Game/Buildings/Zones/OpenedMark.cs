using Keepshore.Engine.Input;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// Remembers the mark whose window was open last, until the hero has walked away from it. A window that the player has closed opens again only if he
/// walks on the mark, not when he pushes against a wall beside it or passes its edge.
/// </summary>
internal sealed class OpenedMark(CanvasSystem canvases, InputSystem devices)
{
    /// <summary>Minimum distance that he walks on the mark before its window opens again, in metres. He moves less when he pushes against a wall.</summary>
    private const float PurposefulStep = .3f;

    private TriggerZone? _mark;

    /// <summary>Where the hero stood while the window was open.</summary>
    private Vector3 _from;

    private bool _wasNoticed, _hasWalked;

    public void Forget() => _mark = null;

    /// <summary>Called before a mark serves the hero: a new window of the same mark has to be noticed again.</summary>
    public void Reopen(TriggerZone mark)
    {
        if (mark == _mark)
            Forget();
    }

    /// <param name="hero">Where he is now.</param>
    public void Follow(Vector3 hero)
    {
        if (_mark is null)
            return;
        if (_mark.DistanceTo(hero) > MarkReach.Chest)
            Forget();
        else if (Vector3.Distance(hero, _from) > PurposefulStep)
            _hasWalked = true;
    }

    /// <summary>Whether the player has closed the mark's window, and the hero hasn't taken a new step on the mark.</summary>
    public bool HasClosed(TriggerZone mark, Vector3 hero) => mark == _mark && _wasNoticed && !(_hasWalked && mark.DistanceTo(hero) <= 0);

    /// <summary>Whether the player walked on before he noticed the mark's window.</summary>
    public bool HasMissed(TriggerZone mark) => mark == _mark && !_wasNoticed;

    /// <summary>Called in each step in which the mark's window is open. Closes it if the player walks on while it fades in: he has not come for it.</summary>
    public void Watch(TriggerZone mark, Vector3 hero)
    {
        var window = canvases.FocusHolder?.Object.Get<Group>();
        Remember(mark, hero, wasNoticed: window is not { Alpha: < Group.NoticeableAlpha } || mark == _mark && _wasNoticed);
        if (!_wasNoticed && window is { IsInteractable: true } && devices.UnblockedStick != default)
            canvases.Presses.Back.Go();
    }

    /// <summary>Called when the mark's window is closed.</summary>
    public void Close(TriggerZone mark, Vector3 hero) => Remember(mark, hero, wasNoticed: true);

    private void Remember(TriggerZone mark, Vector3 hero, bool wasNoticed) => (_mark, _from, _wasNoticed, _hasWalked) = (mark, hero, wasNoticed, false);
}
