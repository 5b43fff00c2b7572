using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data;

/// <summary>Takes its part of the save when a level starts.</summary>
public interface ISetLoadedData
{
    /// <param name="useDefaultData">Whether this is a new game.</param>
    void SetLoadedData(GameDataVo data, bool useDefaultData);
}

/// <param name="IsDefaultData">Whether this is a new game.</param>
public readonly record struct LoadedData(GameDataVo GameDataVo, bool IsDefaultData);
