/*
 * Names the one view to hide, where SignalHideAllUi names an exception.
 */
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalHideView(UiView View);
