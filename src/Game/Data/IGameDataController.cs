using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data;

/// <summary>The save document as a level uses it: changed in place, written on request.</summary>
public interface IGameDataController
{
    GameDataVo CurrentGameData { get; }

    void Save();
}
