using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>A cart that brings goods. Whoever stands before it long enough gets its load.</summary>
/// <param name="rewards">What it brings at each level of the building.</param>
public sealed class OcRwCard(params IReadOnlyList<string> rewards) : Role<OcRwCard, RwCardComponent>
{
    public required TriggerZone ActivateTriggerZone { get; init; }

    /// <summary>From here the player sees what it holds.</summary>
    public required TriggerZone ActivateUiTriggerZone { get; init; }

    /// <summary>Where its load lies.</summary>
    public required StockFormation StockFormation { get; init; }

    public required UiRewardedResourcesView Sign { get; init; }

    public BuildingView Building => Entity.BuildingView.BuildingView;

    public bool IsLoaded => StockFormation.Stock.Total > 0;

    /// <summary>It broke down when its goods were taken, and comes whole with the next ones.</summary>
    public bool IsBroken
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            Building.LevelView?.SetAnimationTrigger(value ? "objectDestroy" : "objectRespawn");
        }
    }

    public string GetRewardTypeByLevel(int level) => rewards[Math.Clamp(level, 1, rewards.Count) - 1];

    /// <summary>Puts this on the cart in place of all that lies there.</summary>
    public void Load(CurrencyData good, long units)
    {
        if (StockFormation.Stock[good.Id] == units)
            return;
        Unload();
        StockFormation.Stock.Receive(good.Id, units);
        Sign.icon.Picture = good.icon;
    }

    public void Unload()
    {
        var load = StockFormation.Stock;
        foreach (var (good, units) in load.Goods.ToArray())
            load.Take(good, units);
    }
}

[Game(36)]
public sealed class RwCardComponent : DataComponent<OcRwCard>;
