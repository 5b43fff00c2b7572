/*
 * Ties the input stock and the recipe of each producing building to the save, where both are filed
 * under the building's Guid. The first SetUp passes a building on to the overload for its
 * converter, its recipes or both. Each overload loads the saved entry and then subscribes, so that
 * later changes update the entry and fire SignalSaveGame. The time of the current run grows
 * without raising a change, so it is copied into the entry whenever that signal passes.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Goods.Production;

/// <summary>Restores the inputs and recipes of buildings, and writes both to the save.</summary>
public sealed class ProductionCurrencyAddedReactiveSystem(
    GameContext context, ICurrencyController purse, IRecipesService recipes, IGameDataController data, SignalBus signals)
    : BuildingRoleSystem<OcProductionCurrency, ProductionCurrencyComponent>(context)
{
    private Dictionary<string, Dictionary<string, long>> SavedInputs => data.CurrentGameData.LevelVo.ProductionCurrencyResourceConverterZoneAccumulated;
    private Dictionary<string, RecipeDataVo> SavedRecipes => data.CurrentGameData.LevelVo.ProductionCurrencyResourceRecipesProgress;

    protected override void SetUp(BuildingView building, OcProductionCurrency production)
    {
        if (building.Entity.HasResourceConverter)
            SetUp(building, building.Entity.ResourceConverter.Data);
        if (building.Entity.HasResourceRecipes)
            SetUp(building, building.Entity.ResourceRecipes.Data);
    }

    private void SetUp(BuildingView building, OcResourceConverter converter)
    {
        // Restore returns the goods that found no room. They are split at once: true for goods
        // carried on the back, false for the others, including any that the purse doesn't know.
        var rest = converter.Stock.Restore(SavedInputs.GetValueOrDefault(building.Guid) ?? [])
            .ToLookup(each => purse.GetCurrencyDataById(each.Good) is { shouldPlayerStack: true });
        converter.Stock.OnChange.Subscribe(_ => Save()).TiedTo(converter);
        converter.DropTriggerZone.ShowAt(building, static level => level > 0);
        // What the hero carries on his back is of no use in his purse, so the machine keeps all of it.
        foreach (var (good, units) in rest[true])
            converter.Stock.Receive(good, units);
        // Restoring goods doesn't report a change, so the save still contains those that no longer fit.
        if (rest[false].Any())
        {
            // Without this, the next load would find the surplus in the save and pay it into the
            // purse again.
            Save();
            purse.TakeBack([.. rest[false]]);
        }

        void Save()
        {
            converter.Stock.Save(SavedInputs.GetOrAdd(building.Guid, static _ => []));
            signals.Fire(new SignalSaveGame());
        }
    }

    private void SetUp(BuildingView building, OcResourceRecipes workshop)
    {
        // Must come before the subscription below: SetActiveRecipe would otherwise trigger Save,
        // which replaces the loaded entry with one that lacks its accumulated time.
        if (SavedRecipes.TryGetValue(building.Guid, out var saved))
            Restore(workshop, saved, building);
        workshop.OnChange.Subscribe(recipe => Save(recipe, building)).TiedTo(workshop);
        signals.GetStream<SignalSaveGame>().Subscribe(_ => SavedRecipes.GetValueOrDefault(building.Guid)?.AccumulatedTime
            = building.Entity.ProductionCurrency.AccumulatedTime).TiedTo(workshop);
    }

    private void Restore(OcResourceRecipes workshop, RecipeDataVo saved, BuildingView building)
    {
        if (recipes.HasRecipeBuildingRecipeDataBySlot(saved.Slot, building.Entity, out var slotRecipe)
            && recipes.GetRecipeDataById(slotRecipe.RecipeBld) is { } recipe)
        {
            // Only the slot and the counts come from the save. The recipe and its run time are
            // looked up again, so a recipe in progress follows their current values.
            workshop.SetActiveRecipe(new ActiveRecipeData(recipe, saved.ProduceCount, slotRecipe.ProduceTime,
                saved.Slot) { CurrentProduceCount = saved.CurrentProduceCount });
            building.Entity.ProductionCurrency.AccumulatedTime = saved.AccumulatedTime;
        }
        else
        {
            SavedRecipes.Remove(building.Guid);
        }
    }

    private void Save(ActiveRecipeData? recipe, BuildingView building)
    {
        if (recipe is null)
        {
            SavedRecipes.Remove(building.Guid);
        }
        else
        {
            // The new entry has no accumulated time yet; the signal below lets the subscription in
            // SetUp fill it in.
            SavedRecipes[building.Guid] = new RecipeDataVo
            {
                Slot = recipe.Slot, ProduceCount = recipe.ProduceCount, CurrentProduceCount = recipe.CurrentProduceCount,
            };
        }
        signals.Fire(new SignalSaveGame());
    }
}
