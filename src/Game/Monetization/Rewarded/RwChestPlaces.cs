using Keepshore.Engine.Navigation;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Chooses where a chest appears.</summary>
public sealed class RwChestPlaces(IBuildingsProvider buildings, ICharactersController characters, NavigationSystem navigation)
{
    /// <summary>Minimum distance to other chests and to the chest's last position, in metres.</summary>
    private const float MinDistance = 1;

    /// <summary>Returns the free position nearest to the hero that he can reach, or the chest's last position if there is none.</summary>
    /// <param name="isFirst">Whether the chest appears for the first time. The hero's position then stands for its last one.</param>
    public Vector3 Choose(OcRwChest chest, bool isFirst = false)
    {
        if (characters.PlayerMain is not { } hero)
            return chest.Transform.Position;
        var from = hero.Transform.Position;
        var last = isFirst ? from : chest.Transform.Position;
        var free = chest.SpawnPoints.Where(point => Vector3.Distance(point, last) >= MinDistance && !IsTaken(point, chest)
            && navigation.HasPath(from, point, GroundAreas.Walkable));
        return free.OrderBy(point => Vector3.Distance(point, from)).FirstOrDefault(last);
    }

    private bool IsTaken(Vector3 point, OcRwChest chest)
    {
        foreach (var entity in buildings.GetRwChests())
        {
            var other = entity.RwChest.Data;
            if (other != chest && other.IsShown && Vector3.Distance(other.Transform.Position, point) < MinDistance)
                return true;
        }
        return false;
    }
}
