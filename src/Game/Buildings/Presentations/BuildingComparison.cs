using System.Globalization;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Production;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>Finds the values that change with a level of a building, for the sign before an upgrade and the page after it.</summary>
public sealed class BuildingComparison(GameConfig config, ArmyStrength army, ILocalizationProvider words)
{
    /// <summary>Minimum difference that is shown as a percentage, in the unit of the compared values.</summary>
    private const float MinChange = .1f;

    /// <summary>Returns what a building is for, and how much it adds to the army's strength if it does.</summary>
    public string Introduce(BuildingView building)
    {
        // Recruits are hired for a ticket on the island, so the map can't count them.
        long strength = building.Entity.HasHireRecruits ? 0 : army.GetStrength(building, 1);
        return building.GetDescriptionLocalize() + (strength > 0 ? $"\n{words.Get("general_power")} +{strength.ToFormatNumber()}" : "");
    }

    /// <summary>Returns the gain of a level: up to two lines with changed values, or its own description if no value changes. Empty if it has none.</summary>
    public string Describe(BuildingView building, int level)
    {
        const int MaxLines = 2;
        string values = string.Join('\n',
            Compare(building, level).Take(MaxLines).Select(change => $"{words.Get(change.CaptionKey)} {change.Before.Becoming(change.After)}"));
        return values.Length == 0 && config.GetBuildingsTableData().TryGetBuildingOverrideDescription(building.BuildingData.Id, level, out string key)
            ? words.Get(key) : values;
    }

    /// <param name="level">The new level, at least 2.</param>
    public IEnumerable<BuildingChange> Compare(BuildingView building, int level)
    {
        var entity = building.Entity;
        foreach (var change in CompareWork(building, level))
        {
            if (change is { } visible)
                yield return visible;
        }
        foreach (var (key, count) in CountsOf(building))
        {
            if (Changed(key, level, count) is { } change)
                yield return change;
        }
        if (entity.HasBuildingCharacterUpgrade)
        {
            foreach (var lesson in config.GetUpgradeSequences()
                .Where(lesson => lesson.RequiredBuilding == building.BuildingData.Id && lesson.RequiredBuildingLevel == level))
                yield return new BuildingChange("ui_buildingaccent_lesson", "", words.Get(lesson.GetCaptionTemplateLocalize));
        }
        if (entity.HasRwCard && entity.RwCard.Data is { } cart && cart.GetRewardTypeByLevel(level - 1) is var load && load != cart.GetRewardTypeByLevel(level))
            yield return new BuildingChange("ui_buildingaccent_load", NameOf(load), NameOf(cart.GetRewardTypeByLevel(level)));
    }

    /// <summary>Compares what the building and its workers do. What stays the same is null.</summary>
    private IEnumerable<BuildingChange?> CompareWork(BuildingView building, int level)
    {
        var entity = building.Entity;
        if (entity.HasBuildingCollectionZone)
            yield return Changed("ui_buildingaccent_collection_zone_capacity_increased", level, at => entity.BuildingCollectionZone.Data.MaxResourceAmount(at));
        if (entity.HasProductionCurrency)
            yield return CompareProduction(entity.ProductionCurrency.Data, level);
        if (entity.HasSetBotDamageFromBuildingLevel)
            yield return Changed("ui_buildingaccent_farmer_upgraded_attack", level, at => (long)entity.SetBotDamageFromBuildingLevel.Data.GetValue(at));
        if (entity.HasSetBotPurchaseMultFromBuildingLevel)
        {
            var price = entity.SetBotPurchaseMultFromBuildingLevel.Data;
            yield return ComparePercentages("ui_buildingaccent_bot_purchase_order_price", price.GetValue(1), price.GetValue(level - 1), price.GetValue(level));
        }
        if (entity.HasTradeTent)
            yield return ComparePercentages("ui_buildingaccent_bot_purchase_order_price", 1, GetMarkup(entity.TradeTent.Data, level - 1),
                GetMarkup(entity.TradeTent.Data, level));
        if (entity.HasCashier)
            yield return ComparePercentages("ui_buildingaccent_production_currency_speed_increased", GetPace(building, 1),
                GetPace(building, level - 1), GetPace(building, level));
        if (entity.HasOverrideInteractiveObjects && entity.OverrideInteractiveObjects.Data is var places
            && places.HasOverrideData(level - 1, out float before) && places.HasOverrideData(level, out float now))
            yield return new BuildingChange("ui_buildingaccent_cooldown_decreased", Number(before), Number(now));
    }

    /// <summary>Compares an amount with the level before; null if it is the same.</summary>
    private static BuildingChange? Changed(string key, int level, Func<int, long> amount)
        => amount(level - 1) is var before && amount(level) is var now && before != now
            ? new BuildingChange(key, before.ToFormatNumber(), now.ToFormatNumber()) : null;

    /// <summary>Returns what a tent's customers pay, as a multiple of the usual prices.</summary>
    private float GetMarkup(OcTradeTent tent, int level)
    {
        var goods = tent.GetResourceLevelDataAvailableByLevel(level);
        return (float)goods.Sum(static good => good.CurrencyAmount!.Amount) / goods.Sum(good => config.GetCurrenciesData()
            .GetDataById(good.Currency.Id)!.BasePrice);
    }

    /// <summary>Returns the payments per second at a cashier.</summary>
    private float GetPace(BuildingView cashier, int level) => 1 / config.GetMarketsData().GetCashierLevelData(cashier.BuildingData.Id, level).ServiceSpeedBot;

    /// <summary>Returns functions that count something at any level of the building, with the keys of their captions.</summary>
    private IEnumerable<(string CaptionKey, Func<int, long> Count)> CountsOf(BuildingView building)
    {
        var (entity, id) = (building.Entity, building.BuildingData.Id);
        if (entity.HasProductionTraderBot)
            yield return ("ui_buildingaccent_customers", entity.ProductionTraderBot.Data.GetCount);
        if (entity.HasProductionCounterTraderBot)
            yield return ("ui_buildingaccent_customers", entity.ProductionCounterTraderBot.Data.GetCount);
        if (entity.HasProductionCharacter || entity.HasProductionAdvancedCharacter)
            yield return ("ui_buildingaccent_farmer_upgraded_attack", level => army.GetStrength(building, level));
        if (entity.HasProductionCharacter)
            yield return ("general_max_units", level => entity.ProductionCharacter.Data.MaxUnits.AtLevel(level));
        if (entity.HasTradeTent)
        {
            yield return ("ui_buildingaccent_goods", level => entity.TradeTent.Data.GetResourceLevelDataAvailableByLevel(level).Count);
            yield return ("ui_buildingaccent_stock",
                level => entity.TradeTent.Data.GetResourceLevelDataAvailableByLevel(level).Max(static good => (long)good.MaxCapacity));
        }
        if (entity.HasResourceRecipes && config.GetRecipesData().BuildingsRecipeData.GetValueOrDefault(id) is { } recipes)
            yield return ("ui_buildingaccent_recipes", level => recipes.SlotData.Values.Count(slot => slot.UnlockBldLevel <= level));
        if (entity.HasResourcesDispose)
        {
            yield return ("ui_buildingaccent_sold", level => config.GetConvertersTableData().GetAvailableDataByLevelSellFromLevel(level).Count);
            yield return ("ui_buildingaccent_bought", level => config.GetConvertersTableData().ConvertersTableData.Count(good => good.BuyFromLevel <= level));
        }
    }

    /// <summary>
    /// Compares speed or amount with the first level that produces the same good. Buildings with recipes are skipped, since recipes show their
    /// own values.
    /// </summary>
    private static BuildingChange? CompareProduction(OcProductionCurrency machine, int level)
    {
        if (machine.Object.Get<OcResourceRecipes>() is not null || machine.ProduceValue(level) is not { } made)
            return null;
        int first = Enumerable.Range(1, level).First(lower => machine.ProduceValue(lower)?.Id == made.Id);
        int previous = Math.Max(first, level - 1);
        return ComparePercentages("ui_buildingaccent_production_currency_speed_increased", machine.ProduceInterval(first),
            machine.ProduceInterval(previous), machine.ProduceInterval(level))
            ?? ComparePercentages("ui_buildingaccent_production_currency_amount_increased", machine.ProduceValue(first)!.Amount,
                machine.ProduceValue(previous)!.Amount, made.Amount);
    }

    private string NameOf(string good) => words.Get("currency_caption_" + good);

    /// <summary>Compares two values by their differences from a first value, in percent of it. Returns null if the difference is too small.</summary>
    private static BuildingChange? ComparePercentages(string key, float first, float before, float now)
        => MathF.Abs(before - now) > MinChange && MathF.Abs(first - now) > MinChange
            ? new BuildingChange(key, Percentage(first, before), Percentage(first, now)) : null;

    private static string Percentage(float first, float value) => $"+{(int)(first == 0 ? value * 100 : MathF.Abs(value - first) / first * 100)}%";

    private static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>One value that a level changes.</summary>
/// <param name="Before">Empty where an arrow between both values would be misread.</param>
public readonly record struct BuildingChange(string CaptionKey, string Before, string After);
