using Keepshore.Engine.Objects;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Lets those buttons glow that the player is looking for. Whoever has such a button names it, whoever sends the player there names it too.</summary>
public interface IUiIndicatorService
{
    /// <summary>The glow is known by this name as long as it exists, and is seen while the name is active.</summary>
    void Register(string key, UiTutorialBacklightIndicatorView view);

    /// <returns>Ends the glow.</returns>
    IDisposable Active(string key);

    /// <summary>Dims or lights everything that glows now.</summary>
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
        // Who dimmed an earlier search did not mean this one.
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

/// <summary>Glows round a button, with a hand that points at it.</summary>
public sealed class UiTutorialBacklightIndicatorView : UiView
{
    public required SceneObject Glow { get; init; }

    public SceneObject? HandRectTransform { get; init; }

    /// <summary>The hand stays while the glow is dimmed.</summary>
    public bool IsHandAlwaysShow { get; init; }

    internal void Dim(bool isDim)
    {
        Glow.IsActive = !isDim;
        HandRectTransform?.IsActive = !isDim || IsHandAlwaysShow;
    }
}
