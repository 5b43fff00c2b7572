/*
 * Ranks log entries; Log.Prints compares by order, so faults start at Error.
 */
namespace Keepshore.Engine.Logging;

public enum LogKind { Info, Warning, Error, Assert, Exception }
