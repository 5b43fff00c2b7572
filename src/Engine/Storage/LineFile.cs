using System.Text;

namespace Keepshore.Engine.Storage;

/// <summary>A text file with the log of one run; that of the previous run is kept beside it.</summary>
public sealed class LineFile(IFileStore files, string name)
{
    private const string Previous = ".old";

    private bool _isBegun;

    /// <summary>Adds a line. If the disk refuses, the line is lost, since that must not stop the game.</summary>
    public void Add(string line)
    {
        try
        {
            if (!_isBegun && files.Exists(name))
                files.Rename(name, name + Previous);
            _isBegun = true;
            files.Append(name, Encoding.UTF8.GetBytes(line + "\n"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A previous log that cannot be renamed is continued.
            _isBegun = true;
        }
    }
}
