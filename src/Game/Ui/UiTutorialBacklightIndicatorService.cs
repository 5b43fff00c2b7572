using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Ui;

/// <summary>
/// Highlights the buttons that the player is looking for. Both the owner of a button and the code that sends the player there use
/// the same key.
/// </summary>
public interface IUiIndicatorService
{
    /// <summary>Adds a highlight until it is destroyed. It is visible while its key is active.</summary>
    void Register(string key, UiTutorialBacklightIndicatorView view);

    /// <returns>A token that ends the highlights of this key when it is disposed.</returns>
    IDisposable Active(string key);

    /// <summary>Switches the glow of all active highlights on or off.</summary>
    void ShowActive(bool value);
}

/// <inheritdoc cref="IUiIndicatorService"/>
public sealed class UiTutorialBacklightIndicatorService : IUiIndicatorService
{
    private readonly List<(string Key, UiTutorialBacklightIndicatorView View)> _indicators = [];
    private readonly HashSet<string> _activeIndicators = [];
    private bool _isGlowing = true;

    public void Register(string key, UiTutorialBacklightIndicatorView view)
    {
        if (_indicators.Contains((key, view)))
            return;
        _indicators.Add((key, view));
        Disposable.Create(() => _indicators.Remove((key, view))).TiedTo(view);
        view.Show(_activeIndicators.Contains(key));
        view.SwitchGlow(_isGlowing);
    }

    public IDisposable Active(string key)
    {
        // The previous mission may have left the glow switched off.
        if (_activeIndicators.Count == 0)
            ShowActive(true);
        if (_activeIndicators.Add(key))
            Show(key, true);
        return Disposable.Create(() =>
        {
            _activeIndicators.Remove(key);
            Show(key, false);
        });
    }

    public void ShowActive(bool value)
    {
        _isGlowing = value;
        foreach (var (_, view) in _indicators)
            view.SwitchGlow(_isGlowing);
    }

    private void Show(string key, bool isShown)
    {
        foreach (var indicator in _indicators)
        {
            if (indicator.Key == key)
                indicator.View.Show(isShown);
        }
    }
}

/// <summary>A glow round a button, with an optional hand that points at it.</summary>
public sealed class UiTutorialBacklightIndicatorView : UiView
{
    public required SceneObject Glow { get; init; }
    public SceneObject? HandRectTransform { get; init; }

    /// <summary>Whether the hand stays visible while the glow is switched off.</summary>
    public bool IsHandAlwaysShow { get; init; }

    internal void SwitchGlow(bool isOn)
    {
        Glow.IsActive = isOn;
        HandRectTransform?.IsActive = isOn || IsHandAlwaysShow;
    }
}

/// <summary>A hand on a button. While it is visible, keys lead to that button first.</summary>
public sealed class HandOnButton : Component
{
    protected override void OnEnabled() => Mark(true);

    protected override void OnDisabled() => Mark(false);

    private void Mark(bool isMain) => Object.FindAbove<Widget>()?.IsMain = isMain;
}
