using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Ui.Widgets;

/// <summary>One tab of a window: its looks when it is on, off and locked, and the view that it opens.</summary>
public sealed class ToggleState(Toggle toggle) : Component
{
    private bool _isLocked;

    public Toggle Toggle => toggle;
    public SceneObject? StateOn { get; init; }
    public SceneObject? StateOff { get; init; }
    public SceneObject? StateLocked { get; init; }

    /// <summary>What opens the tab, while it is locked.</summary>
    public Label? TextLocked { get; init; }

    public UiView? View { get; init; }
    public int Index { get; private set; }

    public void SetIndex(int index) => Index = index;

    public void SetLockedState(bool value)
    {
        _isLocked = value;
        toggle.IsInteractable = !value;
        ShowState();
    }

    protected override void OnCreated()
    {
        toggle.Changed.Subscribe(_ => ShowState()).TiedTo(this);
        ShowState();
    }

    private void ShowState()
    {
        Set(StateOn, !_isLocked && toggle.IsOn);
        Set(StateOff, !_isLocked && !toggle.IsOn);
        Set(StateLocked, _isLocked);

        static void Set(SceneObject? state, bool isVisible) => state?.IsActive = isVisible;
    }
}
