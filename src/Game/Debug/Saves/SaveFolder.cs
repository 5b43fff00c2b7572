using System.Text;
using Keepshore.Engine.Storage;

namespace Keepshore.Game.Debug.Saves;

/// <summary>The folder with copies of saves. Each has a file of its own, so that it can be sent to others.</summary>
public sealed class SaveFolder(IFileStore files)
{
    public const string FolderName = "saves";

    private const string Ending = ".json", Punctuation = " -_.,()";

    private readonly IFileStore _folder = files.Folder(FolderName);

    /// <summary>Returns whether a copy can have this name. Only characters that every system allows in file names are valid.</summary>
    public static bool IsValidName(string name)
        => name.Length is > 0 and <= 100 && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || Punctuation.Contains(letter));

    public IReadOnlyList<string> GetNames()
        => [.. _folder.Names.Where(static file => file.EndsWith(Ending, StringComparison.Ordinal)).Select(static file => file[..^Ending.Length])];

    public string Read(string name) => Encoding.UTF8.GetString(_folder.Read(name + Ending));

    /// <summary>Writes a copy, and replaces one with the same name.</summary>
    public void Write(string name, string text)
    {
        if (!IsValidName(name))
            throw new ArgumentException($"{name} is not a valid file name", nameof(name));
        _folder.Replace(name + Ending, Encoding.UTF8.GetBytes(text));
    }

    public void Delete(string name) => _folder.Delete(name + Ending);
}
