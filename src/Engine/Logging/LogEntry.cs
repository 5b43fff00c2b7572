namespace Keepshore.Engine.Logging;

/// <summary>One line of the log; the trace is empty for all but exceptions.</summary>
public sealed record LogEntry(LogKind Kind, string Text, string Trace);
