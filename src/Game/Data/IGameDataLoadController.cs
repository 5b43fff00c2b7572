using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data;

/// <summary>Holds the one save document of a run.</summary>
public interface IGameDataLoadController
{
    LoadedData CurrentGameData { get; }

    /// <summary>What takes the place of the current document when the running level ends, which changes its own until then.</summary>
    LoadedData? NextGameData { get; }

    /// <summary>The save was not understood as a whole; writing it again would lose what the player has. The next level that takes all of it ends this.</summary>
    bool IsWritingBlocked { get; set; }

    void LoadLocalData(Action<bool>? result);

    /// <summary>Throws the player's progress away.</summary>
    void Reset();

    /// <summary>Puts a copy of another document in place of the player's; the file before it stays as the backup. One that could not be saved again is refused.</summary>
    void SetCloudSave(GameDataVo document);
}
