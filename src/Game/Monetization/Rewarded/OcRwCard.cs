using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>A cart that brings goods or coins, depending on its level. The hero gets its load for a ticket or an advert.</summary>
/// <param name="rewards">Id of the currency that the cart brings at each level of the building.</param>
public sealed class OcRwCard(params IReadOnlyList<string> rewards) : Role<OcRwCard, RwCardComponent>
{
    /// <summary>Triggers of the building's animator: the hero comes to its offer, it breaks, and it is repaired.</summary>
    public const string Beckons = "objectTrigger", Breaks = "objectDestroy", Repaired = "objectRespawn";

    public required TriggerZone ActivateTriggerZone { get; init; }

    /// <summary>Zone in which the player can see the offer.</summary>
    public required TriggerZone ActivateUiTriggerZone { get; init; }

    /// <summary>Has the stock with the load. Each good may lie in a formation of its own.</summary>
    public required StockFormation StockFormation { get; init; }

    public required UiRewardedResourcesView Sign { get; init; }
    public BuildingView Building => Entity.Building;

    public bool IsLoaded => StockFormation.Stock.Total > 0;

    /// <summary>Whether the cart is broken. It breaks when its goods are taken, and is repaired when new ones arrive.</summary>
    public bool IsBroken
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            Building.LevelView?.SetAnimationTrigger(value ? Breaks : Repaired);
        }
    }

    public string GetRewardTypeByLevel(int level) => rewards[Math.Clamp(level, 1, rewards.Count) - 1];

    public void Unload()
    {
        var load = StockFormation.Stock;
        foreach (var (good, units) in load.Goods.ToArray())
            load.Take(good, units);
    }
}

[Game(36)]
public sealed class RwCardComponent : DataComponent<OcRwCard>;
