using System.Numerics;
using Keepshore.Engine;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Production;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>
/// Gets goods: from a pile, by hand, from a machine that is supplied with its input, by a recipe in a workshop, or from the market if nobody makes them.
/// </summary>
internal sealed class Errands(ScriptedPlayer player, IServices services)
{
    /// <summary>Distance from a thing at which the hero stops to work on it, in metres. A giant one keeps him further away.</summary>
    private const float WorkingDistance = 1.4f;

    /// <summary>Maximum distance between a thing and the place where the hero works on it, in metres. His tools reach a little further.</summary>
    private const float MaxWorkingDistance = 2.5f;

    /// <summary>Number of tabs in a workshop's window.</summary>
    private const int Slots = 4;

    private readonly IBuildingsProvider _buildings = services.Get<IBuildingsProvider>();
    private readonly ICurrencyController _purse = services.Get<ICurrencyController>();
    private readonly ICharactersController _characters = services.Get<ICharactersController>();
    private readonly IRecipesService _recipes = services.Get<IRecipesService>();
    private readonly IResourceTargetProvider _targets = services.Get<IResourceTargetProvider>();
    private readonly LiveSet<CollectedResource> _things = player.Loop.Scene.Live<CollectedResource>();

    /// <summary>The last activity.</summary>
    public Activity Activity { get; set; }

    private CharacterView Hero => _characters.PlayerMain!;

    /// <summary>Returns the amount in the purse and on the hero's back.</summary>
    public long Held(string good) => _purse.GetAmount(good) + _characters.GetStackAmount(_purse.CurrencyData[good]);

    /// <summary>Returns whether there is any way to get the good, even a slow one.</summary>
    public bool CanGet(string good)
        => FindPile(good, 1) is not null || FindWork(good, alsoGrowing: true) is not null || FindMaker(good) is not null || FindRecipe(good) is not null
            || IsOnlySold(good);

    /// <summary>Does one piece of work to get a good.</summary>
    /// <param name="amount">Amount that the hero needs, including what he has already.</param>
    /// <returns>False when nothing can be done for it now.</returns>
    public bool Get(string good, long amount)
    {
        if (_purse.CurrencyData[good].shouldPlayerStack)
            amount = Math.Min(amount, Hero.MaxStack);
        long missing = amount - Held(good);
        if (Collect(good, missing))
            return true;
        if (FindWork(good) is { } thing)
        {
            Work(thing, () => Held(good) >= amount);
            return true;
        }
        return FindMaker(good) is { } maker && Supply(maker, missing)
            || FindRecipe(good) is var (workshop, slot, recipe) && Craft(workshop, slot, recipe, missing)
            || IsOnlySold(good) && Buy(good, missing);
    }

    /// <summary>Empties the largest pile of a good, if all piles together have the missing amount or this one is worth the walk.</summary>
    public bool Collect(string good, long missing)
    {
        if (FindPile(good, missing) is not { } pile)
            return false;
        Activity = new(ActivityKind.Collects, good);
        player.StopIn(pile.CollectTriggerZone);
        player.WaitUntilOrTimeout(() => pile.Stock.Total == 0 || !Hero.CanStack() && _purse.CurrencyData[good].shouldPlayerStack);
        return true;
    }

    /// <summary>Works beside a thing until nothing is within reach, the result is enough, or it takes too long.</summary>
    public void Work(CollectedResource thing, Func<bool> isEnough)
    {
        Activity = new(ActivityKind.Gathers, thing.CollectedCurrency?.Id ?? "");
        // Fish are caught from the shore.
        var place = FindGround(thing)!.Value;
        float distance = MathF.Max(WorkingDistance, thing is InteractiveObject { Clearance: var clearance } ? clearance : 0);
        player.WalkTo(place, MathF.Max(.3f, distance - place.FlatDistanceTo(thing.Transform.Position)));
        player.Wait(.3f);
        player.WaitUntilOrTimeout(() => Hero.Blackboard.ResourceObject.Present is null || isEnough());
    }

    private OcCollectionZone? FindPile(string good, long missing)
    {
        var (largest, all) = ((OcCollectionZone?)null, 0L);
        foreach (var entity in _buildings.GetCollectionZones())
        {
            var pile = entity.BuildingCollectionZone.Data;
            all += pile.Stock[good];
            if (pile.Stock[good] > (largest?.Stock[good] ?? 0))
                largest = pile;
        }
        return largest is not null && (all >= missing || largest.Stock[good] >= largest.Stock.Limit / 4) ? largest : null;
    }

    /// <summary>Returns the nearest thing that yields the good and can be reached.</summary>
    private CollectedResource? FindWork(string good, bool alsoGrowing = false)
    {
        var place = player.Hero.Transform.Position;
        return _things.Where(thing => (thing.CanCollect || alsoGrowing) && thing.CollectedCurrency?.Id == good
            && thing.CheckApplyDamageCondition(Hero, isBaseTarget: false))
            .OrderBy(thing => Vector3.DistanceSquared(thing.Transform.Position, place))
            .FirstOrDefault(thing => FindGround(thing) is { } ground && player.Loop.Navigation.HasPath(place, ground));
    }

    /// <summary>Returns a place beside the thing where the hero can stand.</summary>
    private Vector3? FindGround(CollectedResource thing) => player.Loop.Navigation.Nearest(thing.Transform.Position, MaxWorkingDistance);

    private OcResourceConverter? FindMaker(string good)
    {
        foreach (var entity in _buildings.GetProductionCurrencies())
        {
            if (entity is { HasResourceConverter: true, Building.Level: > 0 and var level } && entity.ProductionCurrency.Data.ProduceValue(level)?.Id == good)
                return entity.ResourceConverter.Data;
        }
        return null;
    }

    /// <summary>Brings a machine the input for a number of pieces, or first gets that input.</summary>
    private bool Supply(OcResourceConverter maker, long pieces)
    {
        var input = maker.ConvertData[0];
        long needed = Math.Min(pieces * input.Required - maker.Stock[input.Good], maker.Stock.Room(input.Good));
        // With at least half of the input, the machine is busy for a while.
        if (needed <= 0 || maker.Stock[input.Good] >= Math.Max(needed, input.Required))
            return false;
        if (_purse.CurrencyData[input.Good].shouldPlayerStack)
            needed = Math.Min(needed, Hero.MaxStack);
        if (Held(input.Good) < needed)
            return Get(input.Good, needed);
        var mark = maker.DropTriggerZone;
        Activity = new(ActivityKind.Supplies, input.Good);
        long rest = Held(input.Good) - needed;
        // It fills up once a visit.
        if (mark.IsActive)
            player.Leave(mark);
        player.StopIn(mark);
        player.Wait(.5f);
        player.WaitUntilOrTimeout(() => Held(input.Good) <= rest || maker.Stock.Room(input.Good) <= 0);
        return true;
    }

    private (GameEntity Workshop, int Slot, RecipeData Recipe)? FindRecipe(string good)
    {
        foreach (var entity in _buildings.GetProductionCurrencies())
        {
            for (int slot = 0; slot < Slots && entity is { HasResourceRecipes: true, Building.Level: > 0 }; slot++)
            {
                if (_recipes.HasRecipeBuildingRecipeDataBySlot(slot + 1, entity, out var slotRecipe)
                    && _recipes.GetRecipeDataById(slotRecipe.RecipeBld) is { } recipe && recipe.OutResources?.Id == good)
                    return (entity, slot, recipe);
            }
        }
        return null;
    }

    /// <summary>Starts a recipe in a workshop, as often as its window suggests, or first gets the input for it.</summary>
    private bool Craft(GameEntity workshop, int slot, RecipeData recipe, long pieces)
    {
        const int MaxPieces = 10;
        if (workshop.ResourceRecipes.Data.ActiveRecipe is not null || workshop.BuildingCollectionZone.Data.IsFull)
            return false;
        foreach (var input in recipe.InResources)
        {
            if (Held(input.Id) < input.Amount * Math.Min(pieces, MaxPieces))
                return Get(input.Id, input.Amount * Math.Min(pieces, MaxPieces));
        }
        Activity = new(ActivityKind.Crafts, recipe.OutResources!.Id);
        var window = services.Get<UiCurrencyRecipesView>();
        var desk = workshop.Building.Object.Require<RecipeDesk>().Zone;
        player.OpenIn(desk, window);
        player.Press(window.slots[slot].toggle.Object);
        player.Wait(.5f);
        // A machine that he has passed may have taken the input.
        if (!window.buttonCraft.IsAvailable)
        {
            player.Leave(desk);
            return true;
        }
        player.PressUntil(window.buttonCraft, () => !window.IsShow(), "the window to close");
        return true;
    }

    /// <summary>Returns whether the good can be had only at the market, which is open.</summary>
    private bool IsOnlySold(string good) => _targets.HasNotAvailableResources([_purse.MakeAmount(good, 1)], out _, out _);

    /// <summary>Buys the missing amount in the market's window, or as much of it as the player can pay for.</summary>
    private bool Buy(string good, long missing)
    {
        var price = services.Get<IExchangeService>().GetInfo(EExchangeType.Buy, good);
        long coins = _purse.GetAmount(price.SourceCurrency);
        if (coins < price.SourceCurrencyRate)
            return false;
        Activity = new(ActivityKind.Buys, good);
        var (window, popup) = (services.Get<UiExchangeView>(), services.Get<UiExchangePopupView>());
        player.OpenIn(_targets.GetResourcesDisposeBuilding(out _)!.triggerZone, window);
        player.Press(window.toggleState[1].Object);
        player.Wait(.5f);
        int line = services.Get<GameConfig>().GetConvertersTableData().ConvertersTableData.FindIndex(row => row.ResourceDisposeCur == good);
        // Clicked directly, since the line may have to be scrolled into view.
        window.buyExchangeTabView.itemCollection.GetItems()[line].buyBtn.Click();
        player.WaitUntil(popup.IsShow, $"the price of {good}");
        // The amount is rounded down, so the slider stands half a unit further.
        popup.currencySrcSlider.Value = Math.Min(1, (missing + .5f) * price.SourceCurrencyRate / coins);
        player.PressUntil(popup.buyBtn, () => !popup.IsShow(), "the end of the trade");
        player.PressUntil(window.CloseBtn, () => !window.IsShow(), "the market to close");
        return true;
    }
}
