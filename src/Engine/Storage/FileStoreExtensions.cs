using System.Globalization;

namespace Keepshore.Engine.Storage;

/// <summary>What every kind of file store can do.</summary>
public static class FileStoreExtensions
{
    private const string Damaged = ".damaged";
    private const string Beside = ".tmp";

    /// <summary>Writes to the side first, so that the old file stands until the new one is whole.</summary>
    public static void Replace(this IFileStore files, string name, byte[] bytes)
    {
        files.Write(name + Beside, bytes);
        files.Rename(name + Beside, name);
    }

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
