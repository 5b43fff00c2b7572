using Keepshore.Engine.Navigation;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Chooses where a chest appears.</summary>
public sealed class RwChestPlaces(IBuildingsProvider buildings, ICharactersController characters, NavigationSystem navigation)
{
    /// <summary>Minimum distance to the hero, to other chests and to the chest's last position, in metres.</summary>
    private const float MinDistance = 1;

    /// <summary>Returns the free position nearest to the hero that he can reach, or the chest's current position if there is none.</summary>
    public Vector3 Choose(OcRwChest chest)
    {
        if (characters.PlayerMain is not { } hero)
            return chest.Transform.Position;
        var from = hero.Transform.Position;
        var free = chest.SpawnPoints.Where(point => !IsTaken(point, chest) && Vector3.Distance(point, from) >= MinDistance
            && navigation.HasPath(from, point, GroundAreas.Walkable));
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
