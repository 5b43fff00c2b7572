using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data;

/// <summary>
/// Does something with the save when a level starts. Code that only reads and writes the save uses <see cref="IGameDataController.CurrentGameData"/>.
/// </summary>
public interface ISetLoadedData
{
    /// <param name="useDefaultData">Whether the game began in this run of the program, instead of being loaded.</param>
    void SetLoadedData(GameDataVo data, bool useDefaultData);
}

/// <summary>The save document of the run.</summary>
/// <param name="IsDefaultData">Whether the game began in this run of the program, instead of being loaded.</param>
public readonly record struct LoadedData(GameDataVo GameDataVo, bool IsDefaultData);
