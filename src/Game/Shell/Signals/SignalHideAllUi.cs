using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Signals;

/// <summary>Everything shown hides until it is restored, but for this one if there is any.</summary>
public readonly record struct SignalHideAllUi(IUiPresenter? UiPresenter = null);
