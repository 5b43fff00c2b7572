using System.Text;

namespace Keepshore.Engine.Storage;

/// <summary>A text file that tells of one run, for whoever looks into it later; that of the run before is kept beside it.</summary>
public sealed class LineFile(IFileStore files, string name)
{
    private const string Previous = ".old";

    private bool _isBegun;

    /// <summary>A line that cannot be written is lost, since no game should suffer from it.</summary>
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
            _isBegun = true;
        }
    }
}
