using Keepshore.Engine.Composition;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Missions;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>
/// A simulated player on the home island. He chooses the most attractive purchase and works towards it: he gathers, carries, sells, collects and pays.
/// Pauses make him slower than a perfect player.
/// </summary>
/// <param name="player">Simulates the player's input.</param>
/// <param name="services">Services of the home island, valid while its level runs.</param>
/// <param name="style">Style of play; <see cref="PlayStyle.Eager"/> by default.</param>
public sealed class KeenPlayer(ScriptedPlayer player, IServices services, PlayStyle? style = null)
{
    private const string Coins = GameConfig.REGULAR_COINS;

    private readonly PlayStyle _style = style ?? PlayStyle.Eager;
    private readonly ICurrencyController _purse = services.Get<ICurrencyController>();
    private readonly IBuildingsProvider _buildings = services.Get<IBuildingsProvider>();
    private readonly Gifts _gifts = new(player, services);
    private readonly TownWishes _town = new(player, services);
    private readonly HeroCare _hero = new(player, services);
    private readonly Trade _trade = new(player, services) { SkipsOrders = style?.TakesShortcuts == true };
    private readonly Shortcuts? _shortcuts = style?.TakesShortcuts == true ? new Shortcuts(player, services, new HeroCare(player, services)) : null;

    /// <summary>Whether the player isn't ready for the next island yet, so he prefers soldiers to other purchases.</summary>
    internal bool NeedsArmy { get; set; }

    /// <summary>What he lacks for the purchase that he works towards.</summary>
    internal IReadOnlyList<CurrencyAmount> Missing => ChooseWish()?.Price.Where(price => _purse.GetAmount(price.Id) < price.Amount).ToList() ?? [];

    /// <summary>Activity in the last turn.</summary>
    internal Activity Activity => Errands.Activity;

    private Errands Errands => _trade.Errands;
    private double Now => player.Loop.Clock.Realtime;

    /// <summary>Takes turns until a condition holds.</summary>
    /// <param name="what">Part of the message when the time is over.</param>
    internal void PlayUntil(Func<bool> holds, string what)
    {
        const float PlayTimeout = 600;
        double end = Now + PlayTimeout;
        while (!holds())
        {
            if (Now > end)
                throw new ScriptException($"Timeout while playing: {what}. {this}");
            TakeTurn();
        }
    }

    /// <summary>Does one thing, and pauses before the next one.</summary>
    public void TakeTurn()
    {
        double start = Now;
        Errands.Activity = new(ActivityKind.Waits);
        if (!Advance())
            player.Wait(1);
        player.Wait((float)(Now - start) * _style.Hesitation);
    }

    /// <summary>Gathers, sells and collects until the purse holds an amount.</summary>
    public void Gather(string good, long amount)
    {
        const float GatherTimeout = 240;
        double end = Now + GatherTimeout;
        while (_purse.GetAmount(good) < amount)
        {
            if (Now > end)
                throw new ScriptException($"Only {_purse.GetAmount(good)} of {amount} {good}");
            if (!Get(good, amount))
                player.Wait(.5f);
        }
    }

    /// <summary>Gathers, sells and collects for some time, and returns how much of a good the purse has gained.</summary>
    /// <param name="seconds">Minimum time. The last piece of work is finished.</param>
    public long GatherFor(string good, float seconds)
    {
        var (before, end) = (_purse.GetAmount(good), Now + seconds);
        while (Now < end)
        {
            if (!Get(good, long.MaxValue))
                player.Wait(.5f);
        }
        return _purse.GetAmount(good) - before;
    }

    public override string ToString()
    {
        var held = _purse.Currencies.Where(static each => each.Value > 0).Select(static each => $"{each.Value} {each.Key}");
        return $"The player wants {ChooseWish()?.ToString() ?? "nothing"} and has {string.Join(", ", held)}";
    }

    /// <returns>False when the player can only wait.</returns>
    private bool Advance()
    {
        player.WaitUntil(() => player.Loop.Director.IsIdle, "the camera to return");
        player.WaitUntil(() => player.Loop.Input.HasStick, $"the stick; open window: {player.Loop.Canvases.FocusHolder?.Object.Name ?? "none"}");
        if (_style.FollowsGoals)
            _gifts.Take();
        if (_shortcuts?.Take() == true)
        {
            Errands.Activity = new(ActivityKind.TakesShortcut);
            return true;
        }
        if (_hero.WearBetter() || _style.FollowsGoals && OpenChest())
            return true;
        if (FindThingToClear() is { } thing)
        {
            Errands.Work(thing, static () => false);
            return true;
        }
        return ChooseWish() is { } wish ? Pursue(wish) : Get(Coins, long.MaxValue);
    }

    /// <summary>Opens the chest that the current goal names.</summary>
    private bool OpenChest()
    {
        if (services.Get<IMissionsController>().CurrentMission is not MissionPickupInteractiveObjectX { IsDispose: false } goal
            || player.Loop.Scene.FindAll<CollectableObject>().Find(chest => chest.Object.Name == goal.MissionData.ParamX) is not { } chest)
            return false;
        Errands.Activity = new(ActivityKind.OpensChest);
        player.WalkTo(chest.Transform.Position, near: 1.5f, shouldStop: () => chest.IsGone);
        player.WaitUntilOrTimeout(() => chest.IsGone);
        // Some finds are shown in a window.
        player.Wait(2);
        var contents = services.Get<UiCharItemReceivedInfoView>();
        if (contents.IsShow())
            player.PressUntil(contents.buttonClose!, () => !contents.IsShow(), "the window of the chest to close");
        return true;
    }

    /// <summary>Works towards a purchase. If it has to be paid at once, the coins come first and the goods after them.</summary>
    private bool Pursue(Wish wish)
    {
        var missing = wish.Price.Where(price => _purse.GetAmount(price.Id) < price.Amount).ToList();
        long coins = missing.Find(static price => price.Id == Coins)?.Amount ?? 0;
        _trade.Saved = coins > 0 ? [] : missing;
        if (missing.Count == 0)
            return Pay(wish);
        if (!wish.IsSoldWhole && missing is [{ } last]
            && _shortcuts?.Complete(wish, new CurrencyAmount(last.Currency, last.Amount - _purse.GetAmount(last.Id))) == true)
        {
            Errands.Activity = new(ActivityKind.TakesShortcut);
            return true;
        }
        if (wish.IsSoldWhole && coins > 0)
            return Get(Coins, coins);
        if (missing.Exists(price => price.Id != Coins && Get(price.Id, price.Amount)))
            return true;
        return !wish.IsSoldWhole && Get(Coins, coins > 0 ? coins : long.MaxValue);
    }

    private bool Pay(Wish wish)
    {
        Errands.Activity = new(ActivityKind.Pays);
        wish.Pay();
        return true;
    }

    private bool Get(string good, long amount)
        => good == Coins ? GetCoins(amount - _purse.GetAmount(Coins)) : Errands.Get(good, amount);

    private bool GetCoins(long missing) => Errands.Collect(Coins, missing) || _trade.Earn(missing);

    /// <summary>Returns the most attractive purchase for which the player has or can get all goods.</summary>
    private Wish? ChooseWish()
    {
        var obtainable = new Dictionary<string, bool> { [Coins] = true };
        return _town.FindAll().Concat(_hero.FindLessons()).Where(wish => wish.Price.All(CanHave)).ToList()
            .MinBy(wish => wish.Price.Sum(_trade.WorthOf) * PriceFactor(wish));

        bool CanHave(CurrencyAmount price)
        {
            if (_purse.GetAmount(price.Id) >= price.Amount)
                return true;
            if (!obtainable.TryGetValue(price.Id, out bool canGet))
                obtainable.Add(price.Id, canGet = Errands.CanGet(price.Id));
            return canGet;
        }
    }

    /// <summary>
    /// Returns the weight of a price. With 4, a purchase is chosen before a new building only if it costs less than a quarter as much. The current goal
    /// may cost more than others.
    /// </summary>
    private double PriceFactor(Wish wish)
    {
        if (_style.BuysCheapest)
            return 1;
        double factor = wish.Kind switch
        {
            WishKind.Building => 1,
            WishKind.Squad => NeedsArmy ? .7 : 4,
            // Once all squads have their highest level, only the hero can become stronger.
            WishKind.Lesson when NeedsArmy && wish.Id is "Damage" or "Health" && _buildings.GetBuildingViewById("BuildingSquad3") is { Level: > 0 }
                && _town.FindAll().All(static other => other.Kind != WishKind.Squad) => .7,
            WishKind.Lesson => 3,
            // The squads require the castle's level, as their window says.
            _ when NeedsArmy && wish.Id == "Castle" => .7,
            _ => 2,
        };
        bool isCurrentGoal = _style.FollowsGoals && services.Get<IMissionsController>().CurrentMission is { IsCompleted: false } goal
            && goal.MissionData.ParamX == wish.Id;
        return isCurrentGoal ? factor / 4 : factor;
    }

    /// <summary>Returns a thing that has to be cleared from a plot whose other requirements are met.</summary>
    private CollectedResource? FindThingToClear()
    {
        foreach (var entity in _buildings.GetAllBuildings())
        {
            if (entity is { HasUnlockBuildingByDestroyResources: true, Building: { IsLocked: true } building }
                && _buildings.FindMissing(building.BuildingData.RequiredBuildings) is null)
                return entity.UnlockBuildingByDestroyResources.Value.Resources.FirstOrDefault(static thing => thing.CanCollect);
        }
        return null;
    }
}
