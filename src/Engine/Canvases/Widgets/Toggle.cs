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
            // One tab of a group always stays on.
            if (_isOn == value || !value && Group is not null)
                return;
            if (value)
                Group?.Current?.Set(false);
            Set(value);
        }
    }

    /// <summary>Visible only while it is on.</summary>
    public SceneObject? OnMark { get; set { field = value; ShowMark(); } }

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
        ShowMark();
        _changed.OnNext(value);
    }

    private void ShowMark()
    {
        if (OnMark is { IsGone: false } onMark)
            onMark.IsActive = _isOn;
    }
}

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup
{
    public Toggle? Current => Toggles.Find(toggle => toggle is { IsOn: true, IsGone: false });

    internal List<Toggle> Toggles { get; } = [];
}
