using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>A switch, or one tab of a <see cref="ToggleGroup"/>.</summary>
public sealed class Toggle : Widget
{
    private readonly Subject<bool> _changed = new();
    private bool _isOn;

    /// <summary>Emits each change, by a click or by code. The value is already the new one.</summary>
    public Observable<bool> Changed => _changed;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            // A tab that is on goes off only when another one comes on.
            if (_isOn == value || !value && Group is not null)
                return;
            if (value)
                Group?.Current?.Set(false);
            Set(value);
        }
    }

    public SceneObject? ShownWhileOn { get; set { field = value; ShowState(); } }

    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Toggles.Remove(this);
            if (_isOn)
                value?.Current?.Set(false);
            field = value;
            value?.Toggles.Add(this);
        }
    }

    protected internal override void OnDestroyed() => Group?.Toggles.Remove(this);

    protected override void OnClicked() => IsOn = !_isOn;

    private void Set(bool value)
    {
        _isOn = value;
        ShowState();
        _changed.OnNext(value);
    }

    private void ShowState()
    {
        if (ShownWhileOn is { IsGone: false } shown)
            shown.IsActive = _isOn;
    }
}

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup
{
    public Toggle? Current => Toggles.Find(toggle => toggle is { IsOn: true, IsGone: false });
    internal List<Toggle> Toggles { get; } = [];
}
