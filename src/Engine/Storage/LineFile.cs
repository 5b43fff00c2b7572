using System.Globalization;
using System.Text;

namespace Keepshore.Engine.Storage;

/// <summary>
/// A file with what is logged in one run, with a JSON object in each line. Those of earlier runs are kept beside it. It ends at a size that is reached only
/// if the same line comes again and again, which would fill the disk.
/// </summary>
/// <param name="earlierRuns">Number of earlier runs that are kept. If there is more than one, their files are numbered, the oldest first.</param>
public sealed class LineFile(IFileStore files, string name, int earlierRuns = 1)
{
    /// <summary>In bytes.</summary>
    private const int MaxSize = 16 << 20;
    private const string Previous = ".old";
    private const string LastLine = """{"end":"This file has reached its maximum size, so it ends here"}""";

    private bool _isBegun;
    private long _size;

    /// <summary>Adds a line. If the disk refuses, the line is lost, since that must not stop the game.</summary>
    public void Add(string line)
    {
        if (_size >= MaxSize)
            return;
        _size += Encoding.UTF8.GetByteCount(line) + 1;
        if (_size >= MaxSize)
            line = LastLine;
        try
        {
            if (!_isBegun && files.Exists(name))
                KeepPrevious();
            _isBegun = true;
            files.Append(name, Encoding.UTF8.GetBytes(line + "\n"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A previous log that cannot be renamed is continued.
            _isBegun = true;
        }
    }

    private void KeepPrevious()
    {
        if (earlierRuns == 1)
        {
            files.Rename(name, name + Previous);
            return;
        }
        var numbers = files.Names.Where(each => each.StartsWith(name, StringComparison.Ordinal))
            .Select(each => int.TryParse(each.AsSpan(name.Length).TrimStart('.'), NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0)
            .Where(static number => number > 0).Order().ToList();
        files.Rename(name, NameOf(numbers.LastOrDefault() + 1));
        foreach (int number in numbers.SkipLast(earlierRuns - 1))
            files.Delete(NameOf(number));
    }

    private string NameOf(int run) => $"{name}.{run:D4}";
}
