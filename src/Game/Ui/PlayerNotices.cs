using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Ui;

/// <summary>Tells the player what went wrong, each thing once in a run.</summary>
public sealed class PlayerNotices(IModalWindowController windows, ILocalizationProvider localization)
{
    private readonly HashSet<string> _told = [];

    /// <param name="key">Of the sentence.</param>
    public void Tell(string key)
    {
        if (_told.Add(key))
            windows.UiNotificationOk(localization.Get(key));
    }
}
