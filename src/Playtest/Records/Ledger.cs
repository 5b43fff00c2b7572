using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Progression.Missions;
using R3;

namespace Keepshore.Playtest.Records;

/// <summary>
/// Checks the goods of a town: everything gathered, made and earned, minus everything used, sold and built, must still be somewhere. Records from the
/// start of a game and over restarts, but only until the first journey, whose gains and losses it doesn't know.
/// </summary>
public sealed class Ledger
{
    private readonly Dictionary<string, long> _expected = [];
    private IReadOnlyList<InteractiveObject> _things = [];
    private IServices _services = null!;

    /// <summary>Records everything in the level from now on. Must be called as soon as the level opens, since workers and machines begin at once.</summary>
    public void Open(IServices services, Scene scene)
    {
        _services = services;
        if (_expected.Count == 0)
        {
            foreach (var (id, units) in services.Get<ICurrencyController>().Currencies)
                Book(id, units);
        }
        _things = scene.FindAll<InteractiveObject>(alsoInactive: true);
        foreach (var thing in _things)
        {
            thing.OnCollectComplete.Subscribe(_ =>
            {
                Book(thing.CollectedCurrency);
                if (thing.DestroyCurrency is var (found, units))
                    Book(found, units);
            });
        }
        services.Get<IProductionCurrencyExecuteSystem>().OnProduceComplete.Subscribe(machine =>
        {
            Book(machine.ProductionCurrency.Data.ProduceValue(machine.Building.Level));
            foreach (var input in machine.ResourceConverter.Data.ConvertData)
                Book(input.Good, -input.Required);
        });
        var tent = services.Get<IBuildingsProvider>().GetTradeTent()!.TradeTent.Data;
        Follow(tent.Stock, sign: -1);
        Follow(tent.CollectionZone.Stock, sign: 1);
        services.Get<UiMissionsViewPresenter>().OnButtonGetReward.Subscribe(reward => Book(reward));
        FollowCalendar(services.Get<IGameDataController>().CurrentGameData, services.Get<ICurrencyController>(), services.Get<Clock>());
        var orders = services.Get<IMarketOrdersService>();
        orders.OnClaim.Where(static order => !order.IsSkipped).Subscribe(order =>
        {
            foreach (var line in order.Requires)
                Book(line.Id!, -line.Amount);
            foreach (var line in order.Rewards)
                Book(line.Id!, orders.GetMultAmount(line));
        });
    }

    /// <summary>Records work in progress. Must be called before a restart.</summary>
    public void Close() => AddUnfinished(_expected);

    /// <summary>Returns a closed ledger for a run that continues from the present save, as after a kill.</summary>
    public Ledger Copy()
    {
        var copy = new Ledger { _things = _things, _services = _services };
        foreach (var (id, units) in _expected)
            copy.Book(id, units);
        copy.Close();
        return copy;
    }

    /// <summary>Returns all goods with a wrong amount. Call this when no goods are flying.</summary>
    public IEnumerable<string> FindFaults()
    {
        var (data, config) = (_services.Get<IGameDataController>().CurrentGameData, _services.Get<GameConfig>());
        var expected = new Dictionary<string, long>(_expected);
        AddUnfinished(expected);
        for (int level = 2; level <= data.PlayerLevel; level++)
        {
            if (!data.LevelUpRaw.Contains(level) && config.GetLevelsConfigData().HasLevelReward(level, out var reward))
                Add(expected, reward, 1);
        }
        foreach (var entity in _services.Get<IBuildingsProvider>().GetAllBuildings())
        {
            foreach (var price in PricesOf(entity.Building))
                Add(expected, price, -1);
        }
        foreach (var character in _services.Get<ICharactersController>().Players)
        {
            var lessons = character.CharacterData.UpgradeSequenceList
                .SelectMany(track => track.Sequence.Take(character.GetUpgradeLevelByType(track.Type)))
                .SelectMany(static lesson => lesson.Price);
            foreach (var price in character.IsMainPlayer ? lessons : [character.CharacterData.Price!])
                Add(expected, price, -1);
        }
        var held = Count(data);
        foreach (var (id, currency) in config.CurrencyData)
        {
            if (!currency.isXp && held.GetValueOrDefault(id) != expected.GetValueOrDefault(id))
                yield return $"{held.GetValueOrDefault(id)} {id}, but there should be {expected.GetValueOrDefault(id)}";
        }
    }

    /// <summary>
    /// Accounts for work in progress: a tree that is partly felled has already given a part of its wood, and workers own their load until they deliver
    /// it.
    /// </summary>
    private void AddUnfinished(Dictionary<string, long> expected)
    {
        foreach (var thing in _things)
        {
            if (thing is { IsGone: false, CanCollect: true, CollectedCurrency: { } yield })
                Add(expected, yield.Id, (long)(yield.Amount * (double)(thing.Health - thing.CurrentHealth) / thing.Health));
        }
        foreach (var worker in _services.Get<ICharactersController>().Bots.Where(static bot => bot.Entity.HasCharacterResourceHarvest))
        {
            foreach (var piece in worker.Stack)
                Add(expected, piece.currencyAmount, -1);
        }
    }

    /// <summary>Returns everything that was paid for a building, including its current construction.</summary>
    public static IEnumerable<CurrencyAmount> PricesOf(BuildingView building)
    {
        IEnumerable<CurrencyAmount> first = !building.ActivateOnStart && (building.Level > 0 || building.HasBuildProcess)
            ? building.BuildingData.PricesBuild : [];
        return first.Concat(Enumerable.Range(1, Math.Max(0, building.Level - (building.HasUpgradeProcess ? 0 : 1)))
            .SelectMany(level => building.UpgradeData?.GetDataForLevel(level).UpgradePrices ?? []));
    }

    /// <summary>
    /// Returns the units of each good in the purse or on their way to it, in piles, stocks and zones, and on the hero's back. The save contains all of
    /// them.
    /// </summary>
    private static Dictionary<string, long> Count(GameDataVo data)
    {
        var level = data.LevelVo;
        var held = new Dictionary<string, long>(data.Currencies);
        foreach (var credit in data.CurrenciesAddTransaction.Values)
            Add(held, credit.Id!, credit.Amount);
        foreach (var amount in data.MainPlayerStack.Concat(level.CollectionStockZone.Values.SelectMany(static pile => pile)))
            Add(held, amount, 1);
        Dictionary<string, Dictionary<string, long>>?[] stocks = [level.CurrencyGroupCollectedZoneAccumulated,
            level.ProductionCurrencyResourceConverterZoneAccumulated, level.BuildZoneAccumulated, level.UpgradeZoneAccumulated];
        foreach (var (id, units) in stocks.SelectMany(static kind => kind!.Values).SelectMany(static stock => stock))
            Add(held, id, units);
        return held;
    }

    /// <summary>Records the gifts of the day. They enter the purse in the step in which their day begins to count.</summary>
    private void FollowCalendar(GameDataVo data, ICurrencyController purse, Clock clock)
    {
        var (day, step) = (data.DailyReward.CurrentDay, -1L);
        purse.OnCurrencyAdd.Subscribe(amount =>
        {
            if (data.DailyReward.CurrentDay != day)
                (day, step) = (data.DailyReward.CurrentDay, clock.Step);
            if (clock.Step == step)
                Book(amount);
        });
    }

    /// <summary>Records goods that enter a stock from outside or leave it for good. All other changes are transfers within the town.</summary>
    /// <param name="sign">1 to record only goods that enter, −1 to record only those that leave.</param>
    private void Follow(Stock stock, int sign)
    {
        var before = stock.Goods.ToDictionary(static good => good.Good, static good => good.Units);
        stock.OnChange.Subscribe(good =>
        {
            long change = stock[good] - before.GetValueOrDefault(good);
            before[good] = stock[good];
            if (Math.Sign(change) == sign)
                Book(good, change);
        });
    }

    private void Book(CurrencyAmount? amount) => Add(_expected, amount, sign: 1);

    private void Book(string id, long units) => Add(_expected, id, units);

    private static void Add(Dictionary<string, long> amounts, CurrencyAmount? amount, int sign)
    {
        if (amount is not null)
            Add(amounts, amount.Id, sign * amount.Amount);
    }

    private static void Add(Dictionary<string, long> amounts, string id, long units) => amounts[id] = amounts.GetValueOrDefault(id) + units;
}
