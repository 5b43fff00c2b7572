using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Economy;

/// <summary>
/// Stands in for the sawmill, which makes no planks yet: at each start of the home level the player has as many as the buildings
/// still cost without which he could not go on. Goes away when the sawmill works.
/// </summary>
public sealed class PlankSupply(
    SignalBus signals, ICurrencyController purse, IBuildingsProvider buildings, IBuildTriggerZoneAddedReactiveSystem zones, ISceneController scenes, Lifetime lifetime)
    : IInitializable
{
    private const string Planks = "Planks";

    private static readonly string[] Needed = ["BuildingSquad1", "BuildingPier", "BuildingClerk", "BuildingGateEast"];

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            signals.GetStream<SignalLevelStart>().Subscribe(_ => Fill()).TiedTo(lifetime);
    }

    private void Fill()
    {
        long cost = Needed.Select(buildings.GetBuildingViewById).OfType<BuildingView>().Where(static building => building is { Level: 0, HasBuildProcess: false })
            .SelectMany(building => zones.GetCurrencyAmountsLeftToComplete(building.Entity)).Where(static price => price.Id == Planks).Sum(static price => price.Amount);
        purse.AddCurrency(new CurrencyAmount(purse.GetCurrencyDataById(Planks), Math.Max(0, cost - purse.GetAmount(Planks))), playSound: false);
    }
}
