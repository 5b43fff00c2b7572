using System.Diagnostics;
using R3;

namespace Keepshore.Engine.Logging;

/// <summary>The one stream of log lines, which may come from any thread. Code that guards a callback reports its exception here.</summary>
public sealed class Log
{
    /// <summary>Maximum number of entries within each other: what a listener logs, or the exception that it throws, reaches the others too.</summary>
    private const int MaxDepth = 2;

    private readonly Subject<LogEntry> _entries = new();
    private int _depth;

    public Observable<LogEntry> Entries => _entries;
    public int ExceptionCount { get; private set; }

    /// <summary>Whether the terminal also shows information and warnings, not only faults. <see cref="Entries"/> has everything either way.</summary>
    public bool IsVerbose { get; set; }

    /// <summary>Whether the terminal shows an entry.</summary>
    public bool Prints(LogEntry entry) => IsVerbose || entry.Kind >= LogKind.Error;

    /// <summary>Logs the exceptions of all streams from now on. The process has one handler for them, so the last caller gets them.</summary>
    public void HearStreams() => ObservableSystem.RegisterUnhandledExceptionHandler(Exception);

    public void Info(string text) => Write(LogKind.Info, text);

    public void Warning(string text) => Write(LogKind.Warning, text);

    public void Error(string text) => Write(LogKind.Error, text);

    /// <summary>Logs an exception. The owner is a name, a callback or the object that ran.</summary>
    public void Exception(object owner, Exception exception)
        => Exception(owner as string ?? WriterOf(owner is Delegate callback ? callback.Method.DeclaringType : owner.GetType()), exception);

    /// <summary>Runs a callback and logs its exception, so that the caller continues.</summary>
    public void Guard(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception e)
        {
            Exception(callback!, e);
        }
    }

    /// <inheritdoc cref="Guard(Action?)"/>
    /// <param name="owner">Named in the log instead of the class that contains the callback.</param>
    public void Guard<T>(Action<T>? callback, T about, object? owner = null)
    {
        try
        {
            callback?.Invoke(about);
        }
        catch (Exception e)
        {
            Exception(owner ?? callback!, e);
        }
    }

    /// <summary>Logs an exception whose owner is unknown, as in streams. Names the innermost class on the stack that is not part of .NET.</summary>
    public void Exception(Exception exception)
        => Exception(WriterOf(new StackTrace(exception).GetFrames().Select(static frame => frame.GetMethod()?.DeclaringType)
            .FirstOrDefault(IsOutsideSystem)), exception);

    private static bool IsOutsideSystem(Type? type) => type?.Namespace?.StartsWith(nameof(System)) == false;

    /// <summary>Returns the class that a programmer wrote, since the compiler puts lambdas and iterators into nested classes of its own.</summary>
    private static string WriterOf(Type? type)
    {
        while (type is { DeclaringType: not null } && type.Name.StartsWith('<'))
            type = type.DeclaringType;
        return type?.Name ?? "?";
    }

    private void Exception(string owner, Exception exception)
        => Write(LogKind.Exception, $"[{owner}] {exception.GetType().Name}: {exception.Message}", exception.ToString());

    private void Write(LogKind kind, string text, string trace = "")
    {
        lock (_entries)
        {
            if (kind == LogKind.Exception)
                ExceptionCount++;
            // A listener that fails each time, such as one that writes to a full disk, would fail at the report of its own exception without end.
            if (_depth == MaxDepth)
                return;
            _depth++;
            try
            {
                _entries.OnNext(new LogEntry(kind, text, trace));
            }
            finally
            {
                _depth--;
            }
        }
    }
}

/// <summary>One line of the log. Only exceptions have a trace.</summary>
public sealed record LogEntry(LogKind Kind, string Text, string Trace);

/// <summary>Kinds of entries. Those from <see cref="Error"/> on are faults.</summary>
public enum LogKind { Info, Warning, Error, Assert, Exception }
