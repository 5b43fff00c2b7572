using System.Globalization;
using Keepshore.Game.Economy.Production;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>Finds what a building's level has changed against the one before, in numbers.</summary>
public static class BuildingComparison
{
    /// <summary>Smaller changes are not worth a line.</summary>
    private const float Least = .1f;

    public static IEnumerable<BuildingChange> Compare(BuildingView building)
    {
        var (entity, level) = (building.Entity, building.Level);
        if (entity.HasBuildingCollectionZone && entity.BuildingCollectionZone.Data is { } pile && pile.MaxResourceAmount(level - 1) is var room && room < pile.MaxResourceAmount(level))
            yield return Amounts("ui_buildingaccent_collection_zone_capacity_increased", room, pile.MaxResourceAmount(level));
        if (entity.HasProductionCurrency && CompareProduction(entity.ProductionCurrency.Data, level) is { } production)
            yield return production;
        if (entity.HasSetBotDamageFromBuildingLevel && entity.SetBotDamageFromBuildingLevel.Data is { } damage && (int)damage.GetValue(level - 1) != (int)damage.GetValue(level))
            yield return Amounts("ui_buildingaccent_farmer_upgraded_attack", (int)damage.GetValue(level - 1), (int)damage.GetValue(level));
        if (entity.HasSetBotPurchaseMultFromBuildingLevel && entity.SetBotPurchaseMultFromBuildingLevel.Data is { } price
            && Shares("ui_buildingaccent_bot_purchase_order_price", price.GetValue(1), price.GetValue(level - 1), price.GetValue(level)) is { } prices)
        {
            yield return prices;
        }
        if (entity.HasOverrideInteractiveObjects && entity.OverrideInteractiveObjects.Data is { } rest && rest.HasOverrideData(level, out float now) && rest.HasOverrideData(level - 1, out float before))
            yield return new BuildingChange("ui_buildingaccent_cooldown_decreased", Number(before), Number(now));
    }

    /// <summary>How much faster it is than at the first level that made the same good, or how much more it makes. Recipes tell that themselves.</summary>
    private static BuildingChange? CompareProduction(OcProductionCurrency machine, int level)
    {
        if (machine.Object.Get<OcResourceRecipes>() is not null || machine.ProduceValue(level) is not { } made)
            return null;
        int first = Enumerable.Range(1, level).First(lower => machine.ProduceValue(lower)?.Id == made.Id);
        int last = Math.Max(first, level - 1);
        return Shares("ui_buildingaccent_production_currency_speed_increased", machine.ProduceInterval(first), machine.ProduceInterval(last), machine.ProduceInterval(level))
            ?? Shares("ui_buildingaccent_production_currency_amount_increased", machine.ProduceValue(first)!.Amount, machine.ProduceValue(last)!.Amount, made.Amount);
    }

    private static BuildingChange Amounts(string key, long before, long now) => new(key, before.ToFormatNumber(), now.ToFormatNumber());

    /// <summary>Against a first value.</summary>
    private static BuildingChange? Shares(string key, float first, float before, float now)
        => MathF.Abs(before - now) > Least && MathF.Abs(first - now) > Least ? new BuildingChange(key, Share(first, before), Share(first, now)) : null;

    private static string Share(float first, float value) => $"+{(int)(first == 0 ? value * 100 : MathF.Abs(value - first) / first * 100)}%";

    private static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>One number that has changed.</summary>
public readonly record struct BuildingChange(string CaptionKey, string Before, string After);
