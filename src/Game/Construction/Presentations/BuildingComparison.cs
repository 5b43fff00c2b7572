using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Construction.Presentations;

/// <summary>Finds the values that a building's level changes, for the page about it and for the price of the next level.</summary>
public static class BuildingComparison
{
    /// <summary>Minimum difference that is shown as a percentage, in the unit of the compared values.</summary>
    private const float MinChange = .1f;

    /// <summary>Compares a level of a building, which has to be 2 or higher, with the one before. The values that matter most come first.</summary>
    public static IEnumerable<BuildingChange> Compare(BuildingView building, int level, IBuildingsProvider buildings)
    {
        var entity = building.Entity;
        if (entity.HasProductionCurrency && CompareProduction(entity.ProductionCurrency.Data, level) is { } production)
            yield return production;
        foreach (var employer in buildings.GetSetBotDamageFromBuildingLevel())
        {
            if (employer.SetBotDamageFromBuildingLevel.Data is var damage && damage.DependsOn(building)
                && ((int)damage.GetValue(level - 1), (int)damage.GetValue(level)) is var (weaker, stronger) && weaker != stronger)
                yield return new("ui_buildingaccent_farmer_upgraded_attack", weaker.ToFormatNumber(), stronger.ToFormatNumber());
        }
        if (entity.HasSetBotPurchaseMultFromBuildingLevel && entity.SetBotPurchaseMultFromBuildingLevel.Data is var pay
            && IsVisible(pay.GetValue(level - 1), pay.GetValue(level)))
            yield return Percentages("ui_buildingaccent_bot_purchase_order_price", pay.GetValue(1), pay.GetValue(level - 1), pay.GetValue(level));
        if (entity.HasOverrideInteractiveObjects && entity.OverrideInteractiveObjects.Data is var times
            && times.HasOverrideData(level - 1, out float longer) && times.HasOverrideData(level, out float shorter))
            yield return new("ui_buildingaccent_cooldown_decreased", Number(longer), Number(shorter));
        if (entity.HasBuildingCollectionZone && entity.BuildingCollectionZone.Data is var pile
            && pile.MaxResourceAmount(level - 1) < pile.MaxResourceAmount(level))
        {
            yield return new("ui_buildingaccent_collection_zone_capacity_increased", pile.MaxResourceAmount(level - 1).ToFormatNumber(),
                pile.MaxResourceAmount(level).ToFormatNumber());
        }
    }

    /// <summary>
    /// Compares speed or amount, in percent of the first level that makes the same good. Buildings with recipes are skipped, since recipes show their own
    /// values.
    /// </summary>
    private static BuildingChange? CompareProduction(OcProductionCurrency machine, int level)
    {
        if (machine.Entity.HasResourceRecipes || machine.ProduceValue(level) is not { } made || machine.ProduceValue(level - 1) is not { } before)
            return null;
        int first = Enumerable.Range(1, level).First(lower => machine.ProduceValue(lower)?.Id == made.Id);
        return Compare("ui_buildingaccent_production_currency_speed_increased", machine.ProduceInterval(first), machine.ProduceInterval(level - 1),
            machine.ProduceInterval(level))
            ?? Compare("ui_buildingaccent_production_currency_amount_increased", machine.ProduceValue(first)!.Amount, before.Amount, made.Amount);

        static BuildingChange? Compare(string key, float first, float before, float now)
            => IsVisible(before, now) && IsVisible(first, now) ? Percentages(key, first, before, now) : null;
    }

    private static bool IsVisible(float before, float now) => MathF.Abs(before - now) > MinChange;

    /// <summary>Shows two values by their differences from a first value, in percent of it.</summary>
    private static BuildingChange Percentages(string key, float first, float before, float now) => new(key, Percentage(first, before), Percentage(first, now));

    private static string Percentage(float first, float value) => $"+{(int)(first == 0 ? value * 100 : MathF.Abs(value - first) / first * 100)}%";

    private static string Number(float value) => value.ToString(CultureInfo.CurrentUICulture);
}

/// <summary>One value that a level changes.</summary>
public readonly record struct BuildingChange(string CaptionKey, string Before, string After);
