using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Ui;

/// <summary>Tells the player about problems, each one once per run, or once until it is over.</summary>
public sealed class PlayerNotices(IModalWindowController windows, ILocalizationProvider localization)
{
    private readonly HashSet<string> _shownKeys = [];

    /// <param name="key">The key of the text.</param>
    public void Show(string key)
    {
        if (_shownKeys.Add(key))
            windows.UiNotificationOk(localization.Get(key));
    }

    /// <summary>Ends a problem. If it comes again, the player is told again.</summary>
    /// <inheritdoc cref="Show"/>
    public void End(string key) => _shownKeys.Remove(key);
}
