using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Production;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Debug.Playing;

/// <summary>Gets goods: from a pile, with his own hands, or from a machine that he brings what it needs.</summary>
internal sealed class Errands(ScriptedPlayer player, IServices services)
{
    /// <summary>Begins every deed of his own hands.</summary>
    public const string Gathers = "gathers";

    /// <summary>So near to a tree he reaches it.</summary>
    private const float WorkingDistance = 1.4f;

    /// <summary>So far his tools reach.</summary>
    private const float Reach = 2.5f;

    /// <summary>The tabs of a workshop's window.</summary>
    private const int Slots = 4;

    private readonly IBuildingsProvider _buildings = services.Get<IBuildingsProvider>();
    private readonly ICurrencyController _purse = services.Get<ICurrencyController>();
    private readonly ICharactersController _characters = services.Get<ICharactersController>();
    private readonly IRecipesService _recipes = services.Get<IRecipesService>();
    private readonly LiveSet<CollectedResource> _things = player.Loop.Scene.Live<CollectedResource>();

    /// <summary>What he did last, in a few words.</summary>
    public string Deed { get; set; } = "";

    private CharacterView Hero => _characters.PlayerMain!;

    /// <summary>In his purse and on his back.</summary>
    public long Held(string good) => _purse.GetAmount(good) + _characters.GetStackAmount(_purse.CurrencyData[good]);

    /// <summary>There is a way to it, even if it takes its time.</summary>
    public bool Knows(string good) => FindPile(good, 1) is not null || FindWork(good, alsoGrowing: true) is not null || FindMaker(good) is not null || FindRecipe(good) is not null;

    /// <summary>Does something for so much of a good.</summary>
    /// <returns>False when it comes by itself, or cannot be had.</returns>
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
        return FindMaker(good) is { } maker && Supply(maker, missing) || FindRecipe(good) is var (workshop, slot, recipe) && Order(workshop, slot, recipe, missing);
    }

    /// <summary>Empties a pile that has what is missing, or is worth the way.</summary>
    public bool Collect(string good, long missing)
    {
        if (FindPile(good, missing) is not { } pile)
            return false;
        Deed = $"collects {good}";
        player.StopIn(pile.CollectTriggerZone);
        player.Await(() => pile.Stock.Total == 0 || !Hero.CanStack() && _purse.CurrencyData[good].shouldPlayerStack);
        return true;
    }

    /// <summary>Stands beside a thing and works there as long as anything is in reach.</summary>
    public void Work(CollectedResource thing, Func<bool> isEnough)
    {
        Deed = $"{Gathers} {thing.CollectedCurrency?.Id}";
        // Fish are worked from the shore.
        var place = FindGround(thing)!.Value;
        player.WalkTo(place, MathF.Max(.3f, WorkingDistance - CharactersHelper.FlatDistance(place, thing.Transform.Position)));
        player.Wait(.3f);
        player.Await(() => Hero.Blackboard.ResourceObject.Present is null || isEnough());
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

    /// <summary>The nearest thing that yields it and is nobody's.</summary>
    private CollectedResource? FindWork(string good, bool alsoGrowing = false)
    {
        var place = player.Hero.Transform.Position;
        return _things.Where(thing => (thing.CanCollect || alsoGrowing) && thing.Worker is null && thing.CollectedCurrency?.Id == good && thing.CheckApplyDamageCondition(Hero, isBaseTarget: false))
            .OrderBy(thing => Vector3.DistanceSquared(thing.Transform.Position, place))
            .FirstOrDefault(thing => FindGround(thing) is { } ground && player.Loop.Navigation.HasPath(place, ground));
    }

    /// <summary>Where he can stand beside it.</summary>
    private Vector3? FindGround(CollectedResource thing) => player.Loop.Navigation.Nearest(thing.Transform.Position, Reach);

    private OcResourceConverter? FindMaker(string good)
    {
        foreach (var entity in _buildings.GetProductionCurrencies())
        {
            if (entity is { HasResourceConverter: true, BuildingView.BuildingView.Level: > 0 and var level } && entity.ProductionCurrency.Data.ProduceValue(level)?.Id == good)
                return entity.ResourceConverter.Data;
        }
        return null;
    }

    /// <summary>Brings a machine what it needs for so many pieces.</summary>
    private bool Supply(OcResourceConverter maker, long pieces)
    {
        var input = maker.ConvertData[0];
        long needed = Math.Min(pieces * input.Required - maker.Stock[input.Good], maker.Stock.Room(input.Good));
        // It has enough, or is busy with half of what it holds.
        if (needed <= 0 || maker.Stock[input.Good] >= needed)
            return false;
        if (_purse.CurrencyData[input.Good].shouldPlayerStack)
            needed = Math.Min(needed, Hero.MaxStack);
        if (Held(input.Good) < needed)
            return Get(input.Good, needed);
        Deed = $"brings {input.Good} to a machine";
        player.StopIn(maker.DropTriggerZone);
        player.Wait(.5f);
        player.Await(() => maker.Stock.Room(input.Good) == 0 || Held(input.Good) == 0);
        return true;
    }

    private (GameEntity Workshop, int Slot, RecipeData Recipe)? FindRecipe(string good)
    {
        foreach (var entity in _buildings.GetProductionCurrencies())
        {
            for (int slot = 0; slot < Slots && entity is { HasResourceRecipes: true, BuildingView.BuildingView.Level: > 0 }; slot++)
            {
                if (_recipes.HasRecipeBuildingRecipeDataBySlot(slot + 1, entity, out var offer) && _recipes.GetRecipeDataById(offer.RecipeBld) is { } recipe && recipe.OutResources?.Id == good)
                    return (entity, slot, recipe);
            }
        }
        return null;
    }

    /// <summary>Lets a workshop make some, as much as its window proposes.</summary>
    private bool Order(GameEntity workshop, int slot, RecipeData recipe, long pieces)
    {
        const int Most = 10;
        if (workshop.ResourceRecipes.Data.ActiveRecipe is not null || workshop.BuildingCollectionZone.Data.IsFull)
            return false;
        foreach (var input in recipe.InResources)
        {
            if (Held(input.Id) < input.Amount * Math.Min(pieces, Most))
                return Get(input.Id, input.Amount * Math.Min(pieces, Most));
        }
        Deed = $"orders {recipe.OutResources!.Id}";
        var window = services.Get<UiCurrencyRecipesView>();
        player.OpenIn(workshop.BuildingView.BuildingView.Object.Require<RecipeDesk>().Zone, window);
        player.Press(window.slots[slot].toggle.Object);
        player.Wait(.5f);
        player.PressUntil(window.buttonCraft, () => !window.IsShow(), "the window to close");
        return true;
    }
}
