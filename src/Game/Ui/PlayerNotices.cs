namespace Keepshore.Game.Ui;

/// <summary>Tells the player what went wrong, each thing once in a run.</summary>
public sealed class PlayerNotices(IModalWindowController windows)
{
    private readonly HashSet<string> _told = [];

    public void Tell(string sentence)
    {
        if (_told.Add(sentence))
            windows.UiNotificationOk(sentence);
    }
}
