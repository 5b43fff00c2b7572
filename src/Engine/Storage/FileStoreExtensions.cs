using System.Globalization;

namespace Keepshore.Engine.Storage;

/// <summary>What every kind of file store can do.</summary>
public static class FileStoreExtensions
{
    private const string Damaged = ".damaged";

    /// <summary>Gives a file that no longer reads a name that nobody uses, and tells it; none when the disk refuses.</summary>
    public static string? PutAside(this IFileStore files, string name)
    {
        string aside = name + Damaged;
        for (int i = 2; files.Exists(aside); i++)
            aside = name + Damaged + i.ToString(CultureInfo.InvariantCulture);
        try
        {
            files.Rename(name, aside);
            return aside;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
