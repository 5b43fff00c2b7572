using Keepshore.Game.Characters;

namespace Keepshore.Game.Buildings.Unlocks;

/// <summary>Some buildings wait for a level of the player.</summary>
public sealed class UnlockBuildingByCastleLevelUpRule(IPlayerService player) : IUnlockBuildingRule
{
    public bool Match(BuildingView building)
        => building.Level > 0 || !building.Entity.HasUnlockByCastleLevelUp || player.Player.Level.CurrentValue >= building.Entity.UnlockByCastleLevelUp.Data.RequiredLevel;
}
