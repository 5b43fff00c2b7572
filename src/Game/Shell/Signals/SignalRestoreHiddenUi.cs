/*
 * Asks, without any data, for the return of what SignalHideAllUi hid.
 */
namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalRestoreHiddenUi;
