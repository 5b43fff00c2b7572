using R3;

namespace Keepshore.Game.Characters;

/// <summary>Raises the player's level with his experience.</summary>
public interface IPlayerService
{
    IPlayer Player { get; }

    Observable<OnXpUpdateData> OnXpUpdate { get; }

    /// <summary>Each new level, one after the other.</summary>
    Observable<int> OnLevelUp { get; }

    /// <summary>The level that the experience is enough for, never a lower one than now.</summary>
    int GetLevelByXp(out int nextLevelBound);

    /// <summary>What was gained since the level began.</summary>
    int GetDifferenceXp();
}
