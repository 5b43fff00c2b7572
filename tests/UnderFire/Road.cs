using Keepshore.Game.Buildings;
using Keepshore.Game.Debug;

namespace Keepshore.UnderFire;

/// <summary>The road of a new game, as somebody goes it who wants to get on.</summary>
public static class Road
{
    /// <summary>When each building is to stand, in minutes.</summary>
    public static readonly IReadOnlyList<(string Building, float Minutes)> Plan =
    [
        ("BuildingHouse1", .5f), ("BuildingTradeTent", 1), ("BuildingWoodcutter", 2.9f), ("BuildingBlacksmithUnlock", 4.2f), ("BuildingSawmill", 6.4f), ("BuildingSquad1", 9.2f), ("BuildingPier", 11.4f),
    ];

    /// <summary>Plays on the home island up to each building of the plan, and tells when it stood.</summary>
    public static IEnumerable<(string Building, float Planned, float Minutes)> Play(WindowlessGame game)
    {
        const float Patience = 1800;
        var services = game.Application.Services;
        Reader.Follow(services, game.Loop.Tweens, seconds: 2);
        var player = new KeenPlayer(game.Player, services);
        double start = game.Loop.Clock.Realtime;
        foreach (var (id, planned) in Plan)
        {
            var building = services.Get<IBuildingsProvider>().GetBuildingViewById(id)!;
            player.PlayUntil(() => building.Level > 0, id, Patience);
            yield return (id, planned, (float)(game.Loop.Clock.Realtime - start) / 60);
        }
    }
}
