using System.Diagnostics;
using R3;

namespace Keepshore.Engine.Logging;

/// <summary>The one stream of log lines. Whoever guards a callback reports its exception here.</summary>
public sealed class Log
{
    private readonly Subject<LogEntry> _entries = new();

    /// <summary>Every line, before any filter.</summary>
    public Observable<LogEntry> Entries => _entries;

    public int ExceptionCount { get; private set; }

    public void Info(string text) => Write(LogKind.Info, text);

    public void Warning(string text) => Write(LogKind.Warning, text);

    public void Error(string text) => Write(LogKind.Error, text);

    /// <summary>The owner may be a name, a callback or whoever ran.</summary>
    public void Exception(object owner, Exception exception)
        => Exception(owner as string ?? WriterOf(owner is Delegate callback ? callback.Method.DeclaringType : owner.GetType()), exception);

    /// <summary>Runs a callback. What it throws is logged and harms nobody else.</summary>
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
    /// <param name="owner">Whose name is logged, if it is not the callback's writer.</param>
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

    /// <summary>For places that know no owner, such as streams: the owner is where the exception was thrown.</summary>
    public void Exception(Exception exception)
        => Exception(WriterOf(new StackTrace(exception).GetFrames().Select(static frame => frame.GetMethod()?.DeclaringType).FirstOrDefault(IsOurs)), exception);

    private static bool IsOurs(Type? type) => type?.Namespace?.StartsWith(nameof(System)) == false;

    /// <summary>The compiler puts lambdas and iterators into nested classes of its own.</summary>
    private static string WriterOf(Type? type)
    {
        while (type is { DeclaringType: not null } && type.Name.StartsWith('<'))
            type = type.DeclaringType;
        return type?.Name ?? "?";
    }

    private void Exception(string owner, Exception exception)
    {
        ExceptionCount++;
        _entries.OnNext(new LogEntry(LogKind.Exception, $"[{owner}] {exception.GetType().Name}: {exception.Message}", exception.ToString()));
    }

    private void Write(LogKind kind, string text) => _entries.OnNext(new LogEntry(kind, text, ""));
}

/// <summary>One line of the log; the trace is empty for all but exceptions.</summary>
public sealed record LogEntry(LogKind Kind, string Text, string Trace);

public enum LogKind { Info, Warning, Error, Assert, Exception }
