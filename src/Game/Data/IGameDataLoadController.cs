using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data;

/// <summary>Holds the one save document of a run.</summary>
public interface IGameDataLoadController
{
    LoadedData CurrentGameData { get; }

    /// <summary>The save was not understood as a whole; writing it again would lose what the player has.</summary>
    bool IsWritingBlocked { get; }

    void LoadLocalData(Action<bool>? result);

    /// <summary>Throws the player's progress away.</summary>
    void Reset();

    /// <summary>Puts another document in place of the player's; the file before it stays as the backup.</summary>
    void SetCloudSave(GameDataVo document);

    void BlockWriting();
}
