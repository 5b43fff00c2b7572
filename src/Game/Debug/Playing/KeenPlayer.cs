using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Debug.Playing;

/// <summary>
/// Somebody who wants to get on at home. He saves for what tempts him most and does, again and again, what brings him nearer to it now:
/// fells, carries, sells, collects, pays. He knows only what stands in the scene, and needs longer than an ideal hand.
/// </summary>
/// <param name="player">His eyes and fingers.</param>
/// <param name="services">Of the home island, as long as it is played.</param>
/// <param name="temper">Eager if nothing is said.</param>
public sealed class KeenPlayer(ScriptedPlayer player, IServices services, Temper? temper = null)
{
    private const string Coins = "RegularCoins";

    /// <summary>For fewer goods he does not go to pay.</summary>
    private const int Handful = 10;

    private readonly Temper _temper = temper ?? Temper.Eager;
    private readonly ICurrencyController _purse = services.Get<ICurrencyController>();
    private readonly IBuildingsProvider _buildings = services.Get<IBuildingsProvider>();
    private readonly Gifts _gifts = new(player, services);
    private readonly TownWishes _town = new(player, services);
    private readonly HeroCare _hero = new(player, services);
    private readonly Trade _trade = new(player, services) { DeclinesOrders = temper?.TakesShortcuts == true };
    private readonly Shortcuts? _shortcuts = temper?.TakesShortcuts == true ? new Shortcuts(player, services, new HeroCare(player, services)) : null;

    /// <summary>The next island is too strong for his men.</summary>
    public bool NeedsArmy { get; set; }

    /// <summary>What he did in his last turn.</summary>
    public string Deed => Errands.Deed;

    private Errands Errands => _trade.Errands;

    private double Now => player.Loop.Clock.Realtime;

    /// <summary>Does one thing after another until something holds.</summary>
    /// <param name="what">Said when it does not come in time.</param>
    public void PlayUntil(Func<bool> holds, string what, float patience)
    {
        double end = Now + patience;
        while (!holds())
        {
            if (Now > end)
                throw new ScriptException($"Played in vain: {what}. {this}");
            TakeTurn();
        }
    }

    /// <summary>Does one thing, and thinks about the next one.</summary>
    public void TakeTurn()
    {
        double start = Now;
        Errands.Deed = "waits";
        if (!GetOn())
            player.Wait(1);
        player.Wait((float)(Now - start) * _temper.Hesitation);
    }

    /// <summary>Works, sells and collects until the purse holds so much.</summary>
    public void Gather(string good, long amount)
    {
        const float Patience = 240;
        double end = Now + Patience;
        while (_purse.GetAmount(good) < amount)
        {
            if (Now > end)
                throw new ScriptException($"Only {_purse.GetAmount(good)} of {amount} {good}");
            if (!Get(good, amount))
                player.Wait(.5f);
        }
    }

    public override string ToString() => $"He wants {ChooseWish()?.ToString() ?? "nothing"} and has {string.Join(", ", _purse.Currencies.Where(static each => each.Value > 0).Select(static each => $"{each.Value} {each.Key}"))}";

    /// <returns>False when there is nothing to do but to wait.</returns>
    private bool GetOn()
    {
        player.WaitUntil(() => player.Loop.Director.IsIdle, "the view to come home");
        player.WaitUntil(() => player.Loop.Input.HasStick, $"the stick before {player.Loop.Canvases.FocusHolder?.Object.Name ?? "no window"}");
        if (_temper.FollowsGoals)
            _gifts.Take();
        if (_shortcuts?.Take() == true)
        {
            Errands.Deed = "takes a shortcut";
            return true;
        }
        if (_hero.WearBetter())
            return true;
        if (FindCover() is { } cover)
        {
            Errands.Work(cover, static () => false);
            return true;
        }
        return ChooseWish() is { } wish ? Pursue(wish) : Get(Coins, long.MaxValue);
    }

    /// <summary>
    /// What is paid bit by bit he brings as he has it, or the tent would take it. For what is paid at once he gathers the goods when he has
    /// the coins.
    /// </summary>
    private bool Pursue(Wish wish)
    {
        var missing = wish.Price.Where(price => _purse.GetAmount(price.Id) < price.Amount).ToList();
        long coins = missing.Find(static price => price.Id == Coins)?.Amount ?? 0;
        if (missing.Count == 0)
            return Pay(wish);
        if (wish.IsSoldWhole && coins > 0)
            return Get(Coins, coins);
        if (missing.Exists(price => price.Id != Coins && Get(price.Id, price.Amount)))
            return true;
        if (wish.IsSoldWhole)
            return false;
        if (wish.Price.Any(price => price.Id != Coins && _purse.GetAmount(price.Id) >= Math.Min(price.Amount, Handful)))
            return Pay(wish);
        return Get(Coins, coins > 0 ? coins : long.MaxValue);
    }

    private bool Pay(Wish wish)
    {
        Errands.Deed = "pays";
        wish.Pay();
        return true;
    }

    private bool Get(string good, long amount)
        => good == Coins ? Errands.Collect(Coins, amount - _purse.GetAmount(Coins)) || _trade.Earn(amount - _purse.GetAmount(Coins)) : Errands.Get(good, amount);

    /// <summary>What tempts him most of all that he can come by.</summary>
    private Wish? ChooseWish()
    {
        var known = new Dictionary<string, bool> { [Coins] = true };
        return _town.FindAll().Concat(_hero.FindLessons()).Where(wish => wish.Price.All(CanHave)).ToList().MinBy(wish => wish.Price.Sum(_trade.WorthOf) * Reluctance(wish));

        bool CanHave(CurrencyAmount price)
        {
            if (_purse.GetAmount(price.Id) >= price.Amount)
                return true;
            if (!known.TryGetValue(price.Id, out bool isKnown))
                known.Add(price.Id, isKnown = Errands.Knows(price.Id));
            return isKnown;
        }
    }

    /// <summary>How much cheaper something has to be than a new building. What he is asked for is worth much more to him.</summary>
    private double Reluctance(Wish wish)
    {
        if (_temper.BuysCheapest)
            return 1;
        double reluctance = wish.Kind switch
        {
            WishKind.Building => 1,
            WishKind.Squad => NeedsArmy ? .7 : 4,
            WishKind.Lesson => 3,
            // His squads wait for it, and their window says so.
            _ when NeedsArmy && wish.Id == "Castle" => .7,
            _ => 2,
        };
        bool isAsked = _temper.FollowsGoals && services.Get<IMissionsController>().CurrentMission is { IsCompleted: false } goal && goal.MissionData.ParamX == wish.Id;
        return isAsked ? reluctance / 4 : reluctance;
    }

    /// <summary>What covers a plot that waits for nothing else.</summary>
    private CollectedResource? FindCover()
    {
        foreach (var entity in _buildings.GetAllBuildings())
        {
            if (entity is { HasUnlockBuildingByDestroyResources: true, BuildingView.BuildingView: { IsLocked: true } building }
                && building.BuildingData.RequiredBuildings.All(required => _buildings.GetBuildingViewById(required.BuildingId)?.Level >= required.Level))
                return entity.UnlockBuildingByDestroyResources.Value.Resources.FirstOrDefault(static thing => thing.CanCollect);
        }
        return null;
    }
}
