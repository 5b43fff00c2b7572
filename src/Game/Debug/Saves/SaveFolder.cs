using System.Text;
using Keepshore.Engine.Storage;

namespace Keepshore.Game.Debug.Saves;

/// <summary>The folder with copies of saves. Each has a file of its own, so that it can be sent to others.</summary>
public sealed class SaveFolder(IFileStore files) : ISaveStore
{
    public const string FolderName = "saves";

    private const string Ending = ".json";

    private readonly IFileStore _folder = files.Folder(FolderName);

    public Task<IReadOnlyCollection<string>> GetNames() => Task.FromResult<IReadOnlyCollection<string>>(
        [.. _folder.Names.Where(static file => file.EndsWith(Ending, StringComparison.Ordinal)).Select(static file => file[..^Ending.Length])]);

    public Task<string> Read(string name) => Task.FromResult(Encoding.UTF8.GetString(_folder.Read(name + Ending)));

    public Task Write(string name, string text)
    {
        if (!SaveCopies.IsValidName(name))
            throw new ArgumentException($"{name} is not a valid file name", nameof(name));
        _folder.Replace(name + Ending, Encoding.UTF8.GetBytes(text));
        return Task.CompletedTask;
    }
}
