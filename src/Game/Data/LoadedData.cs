using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data;

/// <param name="IsDefaultData">The player has just begun.</param>
public readonly record struct LoadedData(GameDataVo GameDataVo, bool IsDefaultData);
