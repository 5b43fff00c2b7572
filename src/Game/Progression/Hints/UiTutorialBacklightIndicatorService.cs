using Keepshore.Engine.Objects;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Highlights the buttons that the player is looking for. Both the owner of a button and the code that sends the player there use
/// the same key.
/// </summary>
public interface IUiIndicatorService
{
    /// <summary>Adds a highlight, which is visible while its key is active. It is removed when it is destroyed.</summary>
    void Register(string key, UiTutorialBacklightIndicatorView view);

    /// <returns>Ends the highlight.</returns>
    IDisposable Active(string key);

    /// <summary>Shows or dims all active highlights.</summary>
    void ShowActive(bool value);
}

/// <inheritdoc cref="IUiIndicatorService"/>
public sealed class UiTutorialBacklightIndicatorService : IUiIndicatorService
{
    private readonly List<(string Key, UiTutorialBacklightIndicatorView View)> _indicators = [];
    private readonly HashSet<string> _activeIndicators = [];
    private bool _isDim;

    public void Register(string key, UiTutorialBacklightIndicatorView view)
    {
        if (_indicators.Contains((key, view)))
            return;
        _indicators.Add((key, view));
        Disposable.Create(() => _indicators.Remove((key, view))).TiedTo(view);
        view.Show(_activeIndicators.Contains(key));
        view.Dim(_isDim);
    }

    public IDisposable Active(string key)
    {
        // The previous goal may have left the highlights dimmed.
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
        _isDim = !value;
        foreach (var (_, view) in _indicators)
            view.Dim(_isDim);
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

/// <summary>A glow round a button, with a hand that points at it.</summary>
public sealed class UiTutorialBacklightIndicatorView : UiView
{
    public required SceneObject Glow { get; init; }

    public SceneObject? HandRectTransform { get; init; }

    /// <summary>Whether the hand stays visible while the glow is dimmed.</summary>
    public bool IsHandAlwaysShow { get; init; }

    internal void Dim(bool isDim)
    {
        Glow.IsActive = !isDim;
        HandRectTransform?.IsActive = !isDim || IsHandAlwaysShow;
    }
}
