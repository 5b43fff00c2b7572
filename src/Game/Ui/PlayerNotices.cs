using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Ui;

/// <summary>Tells the player about problems, each one once per run.</summary>
public sealed class PlayerNotices(IModalWindowController windows, ILocalizationProvider localization)
{
    private readonly HashSet<string> _shownKeys = [];

    /// <param name="key">The key of the text.</param>
    public void Show(string key)
    {
        if (_shownKeys.Add(key))
            windows.UiNotificationOk(localization.Get(key));
    }
}
