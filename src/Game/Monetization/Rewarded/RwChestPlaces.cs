using System.Numerics;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Chooses where a chest appears.</summary>
public sealed class RwChestPlaces(IBuildingsProvider buildings, ICharactersController characters, NavigationSystem navigation)
{
    /// <summary>Minimum distance between a chest and another chest or the hero, in metres.</summary>
    private const float MinDistance = 1;

    /// <summary>Returns the nearest free position that the hero can reach. The chest stays where it is only when there is none.</summary>
    public Vector3 Choose(OcRwChest chest)
    {
        if (characters.PlayerMain is not { } hero)
            return chest.Transform.Position;
        var from = hero.Transform.Position;
        var free = chest.SpawnPoints.Where(point => !IsTaken(point, chest) && Vector3.Distance(point, from) >= MinDistance && navigation.HasPath(from, point, GroundAreas.Walkable));
        return free.OrderBy(point => Vector3.Distance(point, from)).Cast<Vector3?>().FirstOrDefault() ?? chest.Transform.Position;
    }

    private bool IsTaken(Vector3 point, OcRwChest chest)
    {
        foreach (var entity in buildings.GetRwChests())
        {
            var other = entity.RwChest.Data;
            if ((other == chest || other.IsShown) && Vector3.Distance(other.Transform.Position, point) < MinDistance)
                return true;
        }
        return false;
    }
}
