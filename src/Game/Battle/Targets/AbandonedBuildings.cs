using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Targets;

/// <summary>
/// Lets enemy buildings collapse once nobody defends them any more, so that the player never waits until his soldiers have torn them down: those of a camp
/// after its last raider, if the hero or a soldier is there, and the keep after the last raider on the island.
/// </summary>
public sealed class AbandonedBuildings(
    ISceneController scenes, ITargetBuildingProvider buildings, ICharactersController characters, ArmyMarch march, Clock clock) : ITickable
{
    /// <summary>Interval between two losses of health, in frames of 1/30 second.</summary>
    private const int LossInterval = 12;

    /// <summary>
    /// Distance from a building within which somebody counts as being there, in metres. It covers a camp, but not the way from the landing, where the
    /// ballista stands.
    /// </summary>
    private const float CampSize = 16;

    /// <summary>
    /// Numbers of losses after which a building without other damage has fallen. They take turns, so that the buildings of a camp fall one after the
    /// other.
    /// </summary>
    private static readonly int[] Losses = [5, 6, 7, 8];

    private readonly List<OcBuildingTarget> _abandoned = [];

    public void Tick()
    {
        if (!scenes.IsTravelLevel || !clock.Every(LossInterval))
            return;
        _abandoned.Clear();
        // The list changes when a building falls.
        var standing = buildings.GetEnemyTarget(isEnemy: true);
        for (int i = 0; i < standing.Count; i++)
        {
            if (IsAbandoned(standing[i]))
                _abandoned.Add(standing[i]);
        }
        for (int i = 0; i < _abandoned.Count; i++)
            _abandoned[i].ApplyDamage(new DamageData(_abandoned[i].MaxHealth / Losses[i % Losses.Length], null), isBaseTarget: true);
    }

    /// <summary>A tower that can still shoot defends itself. What never had defenders, such as a building outside all camps, isn't abandoned either.</summary>
    private bool IsAbandoned(OcBuildingTarget building)
        => !building.IsGuarded && !building.Entity.HasBuildingAttack && march.CampOf(building) is { StartCharacters.Count: > 0 } && !march.IsDefended(building)
            && (building.Entity.HasCastleMainLevel || IsAnybodyAt(building));

    private bool IsAnybodyAt(OcBuildingTarget building)
    {
        for (int i = 0; i < characters.Players.Count; i++)
        {
            if (characters.Players[i] is { IsDeath: false } man
                && CharactersHelper.FlatDistance(man.Transform.Position, building.Transform.Position) < CampSize)
                return true;
        }
        return false;
    }
}
