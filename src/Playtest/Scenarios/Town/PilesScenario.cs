/*
 * Shows goods arriving at a building's pile, filling it and flying to the hero. Play first lets
 * the town work for 30 seconds, then calls Collect for one building and good after another.
 * Collect keeps the hero beside the pile while Fill adds goods, and only then sends him into the
 * zone to take them. Pictures are named after the good, so each good may be collected only once.
 */
using System.Numerics;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>Lets goods pile up, and collects them.</summary>
internal sealed class PilesScenario() : BuilderScenario(PreparedGame.FirstIsland)
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Player.WalkTo(-17, -2);
        Player.Wait(30);
        Shot("at-work");
        Collect("BuildingWoodcutter", "Wood", 20);
        Collect("BuildingTradeTent", "RegularCoins", 40);
        Collect("BuildingSawmill", "Planks", 18);
        // The farm is not built at this stage, so another pile shows how grain looks.
        Collect("BuildingWoodcutter", "Grain", 24);
    }

    private void Collect(string building, string good, int units)
    {
        var view = Find(building);
        var pile = view.Entity.BuildingCollectionZone.Data;
        // The hero waits 2.4 to the side facing away from the building and 2 lower in Z, outside
        // the pile. With the zone at X = 10 and the building at X = 8, he goes to X = 12.4; with
        // equal X he goes to the right.
        var zone = pile.CollectTriggerZone.Transform.Position;
        // Near the water the hero can't reach the exact place.
        Player.WalkTo(zone.X + MathF.CopySign(2.4f, zone.X - view.Transform.Position.X), zone.Z - 2, near: 1);
        Fill(pile, view, good, units);
        Player.Wait(.5f);
        Shot($"{good}-comes");
        Player.Wait(1.5f);
        Shot($"{good}-lies");
        // Asks for the full capacity at the building's current level, on top of the units already
        // there.
        Fill(pile, view, good, pile.MaxResourceAmount(view.Level));
        Player.Wait(2);
        Shot($"{good}-full");
        Player.WalkTo(zone.X, zone.Z);
        // Three pictures, 0.4 seconds apart, catch the goods in flight before the longer wait lets
        // them land.
        foreach (string moment in (ReadOnlySpan<string>)["flies", "half", "last"])
        {
            Player.Wait(.4f);
            Shot($"{good}-{moment}");
        }
        Player.Wait(2);
        Shot($"{good}-taken");
    }

    /// <summary>
    /// Puts goods straight into the stock, in ten pieces that start one unit above the building's
    /// position, so the pile doesn't depend on production.
    /// </summary>
    private void Fill(OcCollectionZone pile, BuildingView building, string good, int units)
        => pile.StockZone.Put(new CurrencyAmount(Services.Get<ICurrencyController>().GetCurrencyDataById(good), units),
            building.Transform.Position + Vector3.UnitY, pieces: 10);
}
