/*
 * Carries an analytics event by name; EventData is null when left out.
 */
namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalAnalyticsCustomSend(string EventName, IReadOnlyDictionary<string, object>? EventData = null);
