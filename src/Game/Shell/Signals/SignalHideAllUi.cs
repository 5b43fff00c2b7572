using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Signals;

/// <summary>Everything shown but this one hides until it is restored.</summary>
public readonly record struct SignalHideAllUi(IUiPresenter UiPresenter);
