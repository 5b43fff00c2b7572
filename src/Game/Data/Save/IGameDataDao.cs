using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data.Save;

/// <summary>Where the one save document is kept.</summary>
public interface IGameDataDao
{
    /// <summary>Files that no longer read as a save; they were put aside under these names.</summary>
    IReadOnlyList<string> KeptAside { get; }

    bool Exists();

    /// <summary>The newest document that can be read; none when there is none.</summary>
    GameDataVo? Load();

    /// <summary>False when the document could not be written; what was there before still stands.</summary>
    bool SaveImmediate(GameDataVo document);

    void Remove();
}
