namespace Keepshore.Game.Ui;

/// <summary>Shows windows that come before all others.</summary>
public interface IModalWindowController
{
    UiNotificationOk UiNotificationOk(string description, Action? handlerClose = null);
}
