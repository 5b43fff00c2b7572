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
}
