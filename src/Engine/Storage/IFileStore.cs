using System.Globalization;

namespace Keepshore.Engine.Storage;

/// <summary>The files in a folder of one player. Names are plain, without folders.</summary>
public interface IFileStore
{
    /// <summary>Of all files, in order.</summary>
    IReadOnlyList<string> Names { get; }

    /// <summary>A folder in this one, made at its first write.</summary>
    IFileStore Folder(string name);

    /// <summary>True also for a folder of that name.</summary>
    bool Exists(string name);

    byte[] Read(string name);

    /// <summary>Returns once the bytes are on the disk.</summary>
    void Write(string name, byte[] bytes);

    /// <summary>Puts bytes at the end of a file and does not wait for the disk.</summary>
    void Append(string name, byte[] bytes);

    /// <summary>Takes the place of whatever has the new name.</summary>
    void Rename(string name, string newName);

    void Delete(string name);

    /// <summary>Begins some work on the files; one thing follows the other. What goes wrong is told by the task.</summary>
    Task Begin(Action work);
}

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
