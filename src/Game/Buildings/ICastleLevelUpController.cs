namespace Keepshore.Game.Buildings;

/// <summary>Presents the levels that the player has gained.</summary>
public interface ICastleLevelUpController
{
    /// <summary>Some were gained on an island and are still to be shown at home.</summary>
    bool HasLevelUp();
}
