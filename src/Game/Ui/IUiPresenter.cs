namespace Keepshore.Game.Ui;

/// <summary>Runs one window or panel.</summary>
public interface IUiPresenter;
