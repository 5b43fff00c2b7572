/*
 * Keeps a tab's three looks in step with its toggle, so that at most one of them is visible.
 * Changes of the toggle and calls to SetLockedState both end in ShowState. The view and index are
 * only held here for the code that manages the tabs.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Game.Ui.Utils;

/// <summary>One tab of a window: how it looks when chosen, not chosen and locked, and the view it opens.</summary>
public sealed class ToggleState(Toggle toggle) : Component
{
    public Toggle Toggle => toggle;

    public SceneObject? StateOn { get; init; }

    public SceneObject? StateOff { get; init; }

    public SceneObject? StateLocked { get; init; }

    public UiView? View { get; init; }

    public int Index { get; private set; }

    public void SetIndex(int index) => Index = index;

    public void SetLockedState(bool value)
    {
        // A locked toggle takes no input but keeps its IsOn value, so unlocking brings back the
        // matching look.
        toggle.IsInteractable = !value;
        ShowState(value);
    }

    protected override void OnCreated()
    {
        toggle.Changed.Subscribe(_ => ShowState(isLocked: false)).TiedTo(this);
        ShowState(isLocked: false);
    }

    private void ShowState(bool isLocked)
    {
        Set(StateOn, !isLocked && toggle.IsOn);
        Set(StateOff, !isLocked && !toggle.IsOn);
        Set(StateLocked, isLocked);

        // A tab may lack any of the looks; a missing one is skipped.
        static void Set(SceneObject? state, bool isSeen) => state?.IsActive = isSeen;
    }
}
