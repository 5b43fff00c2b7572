namespace Keepshore.Game.Ui;

/// <summary>Clears the screen of all windows and brings them back.</summary>
public interface IWindowsController
{
    /// <param name="excludeUiPresenter">Stays as it is.</param>
    void HideAll(IUiPresenter? excludeUiPresenter = null);

    void RestoreHidden();
}
