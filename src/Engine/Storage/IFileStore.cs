using System.Globalization;

namespace Keepshore.Engine.Storage;

/// <summary>The files in one folder. Names are plain, without a path.</summary>
public interface IFileStore
{
    /// <summary>Names of all files, in alphabetical order.</summary>
    IReadOnlyList<string> Names { get; }

    /// <summary>Returns a folder inside this one, which is created by its first write.</summary>
    IFileStore Folder(string name);

    /// <summary>Whether there is a file or folder of this name.</summary>
    bool Exists(string name);

    byte[] Read(string name);

    /// <summary>Writes a file and returns once the bytes are on the disk.</summary>
    void Write(string name, byte[] bytes);

    /// <summary>Appends bytes to a file without waiting for the disk.</summary>
    void Append(string name, byte[] bytes);

    /// <summary>Renames a file or folder. A file replaces any file with the new name.</summary>
    void Rename(string name, string newName);

    void Delete(string name);

    /// <summary>Runs work on the files in the background, after all work that this store was given before. The task reports its exception.</summary>
    Task Begin(Action work);
}

/// <summary>Operations for every kind of file store.</summary>
public static class FileStoreExtensions
{
    private const string Damaged = ".damaged";
    private const string Temporary = ".tmp";

    /// <summary>Writes to a temporary file first, so that the old file stays until the new one is complete.</summary>
    public static void Replace(this IFileStore files, string name, byte[] bytes)
    {
        files.Write(name + Temporary, bytes);
        files.Rename(name + Temporary, name);
    }

    /// <summary>Gives an unused name to a damaged file, or to a folder that is in the way. Returns that name, or null if the disk refuses.</summary>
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
