using System.Globalization;
using System.Text;

namespace Keepshore.Engine.Storage;

/// <summary>A text file with the log of one run. Those of earlier runs are kept beside it.</summary>
/// <param name="earlierRuns">Number of earlier runs that are kept. If there is more than one, their files are numbered, the oldest first.</param>
public sealed class LineFile(IFileStore files, string name, int earlierRuns = 1)
{
    private const string Previous = ".old";

    private bool _isBegun;

    /// <summary>Adds a line. If the disk refuses, the line is lost, since that must not stop the game.</summary>
    public void Add(string line)
    {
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
