using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>
/// Fills a stock while the hero stands in the zone of its object, from the purse or from the stack on his back. Goods already in
/// the air when he leaves still arrive.
/// </summary>
/// <remarks>
/// <list type="bullet">
/// <item>It fills the stock with what the player can spare (<see cref="SpareGoods"/>), and again when a quarter of that is used up and his ring touches
/// the mark. So it doesn't take each new log from a hero who stays there, but he doesn't wait in vain either. What he carries on his back always follows
/// as soon as there is room.</item>
/// <item>Where the hero doesn't serve, it would sell all at once, so it takes only half of what he brings, or receives while he is there. While the mission
/// lacks coins, a waiting customer also gets what he asks for.</item>
/// <item>If it leaves him something, a sign says what for. Its button hands over the rest of that good, for a player who knows better.</item>
/// <item>Where nobody else serves the customers, he stays to serve them. It then takes only as much as one of them may ask for, or as the mission tells
/// the player to sell. Each of them gets what he asks for, unless the mission requires it and all coins for it lie ready.</item>
/// </list>
/// </remarks>
/// <param name="goods">All goods that it can accept. The stock decides how much of each it accepts now.</param>
public sealed class StockIntake(Stock stock, params IReadOnlyList<string> goods) : Component
{
    private Clock _clock = null!;
    private ICurrencyController _purse = null!;
    private ICharactersController _characters = null!;
    private SpareGoods _spare = null!;
    private Shortage _shortage = null!;
    private ILocalizationProvider _words = null!;
    private TriggerZone _zone = null!;
    private IGoodsUser? _user;
    private Stage _stage;

    /// <summary>What the player had of each good when he came, and what he has received since then, until he leaves.</summary>
    private readonly Dictionary<string, long> _brought = [];

    /// <summary>The good that the sign offers to hand over.</summary>
    private string? _offered;

    /// <summary>What the sign says; null before it says anything.</summary>
    private Reason? _reason;

    /// <summary>What the player keeps of it after he has pressed the button, which says how much it takes.</summary>
    private long _keeps;

    /// <summary>What it does for the hero who stands there.</summary>
    private enum Stage
    {
        /// <summary>It takes what he can spare.</summary>
        TakesSpare,

        /// <summary>It has left him something, and takes that only when the player presses the button.</summary>
        LeavesRest,

        TakesRest,
        Done,
    }

    /// <summary>Why it leaves something to the player.</summary>
    private enum Reason
    {
        /// <summary>It takes only half of what he brings.</summary>
        Half,

        /// <summary>He needs it for the mission, but each customer still gets what he asks for.</summary>
        Customers,

        /// <summary>He needs it for something else.</summary>
        Use,
    }

    public Stock Stock => stock;
    public IReadOnlyList<string> Goods => goods;

    /// <summary>Where all goods land. When null, they land in the zone, and payments take longer.</summary>
    public SceneObject? Stand { get; init; }

    /// <summary>Says what the rest is kept for.</summary>
    public KeptSign? Sign { get; init; }

    /// <summary>The stall whose customers buy the goods, or null if the building uses them itself.</summary>
    public CurrencyGroupBuilding? Stall => _user as CurrencyGroupBuilding;

    /// <summary>Whether nobody but the hero serves the customers.</summary>
    private bool IsServing => Stall is { NeedsHero: true };

    public void Construct(
        Clock clock, ICurrencyController purse, ICharactersController characters, SpareGoods spare, Shortage shortage, ILocalizationProvider words)
    {
        _clock = clock;
        _purse = purse;
        _characters = characters;
        _spare = spare;
        _shortage = shortage;
        _words = words;
        _zone = Object.Require<TriggerZone>();
        _user = Object.FindAbove<IGoodsUser>();
        _zone.CanServe = CanServe;
        _zone.CallsHero = () => (IsServing || IsWanted()) && CanServe();
        purse.OnCurrencyAdd.Subscribe(Receive).TiedTo(this);
        Sign?.ButtonHandOver.Clicked.Subscribe(_ => TakeRest()).TiedTo(this);
        _zone.OnActivate.Subscribe(_ => BeginVisit()).TiedTo(this);
        _zone.OnDeactivate.Subscribe(_ => Interrupt()).TiedTo(this);
        _zone.OnSwitchOff.Subscribe(_ => Interrupt()).TiedTo(this);
    }

    protected override void OnUpdate()
    {
        if (_characters.PlayerMain is not { } hero)
            return;
        if (!_zone.IsActive)
        {
            if (_zone.DistanceTo(hero.Transform.Position) > MarkReach.Head)
                EndVisit();
            return;
        }
        if (!_clock.Every(4) || Stall is { HasCustomers: false })
            return;
        // What it would leave him counts too once it is done, so that it can say what for. Where his ring doesn't touch the mark, he may only be passing the
        // time, unless he serves customers there.
        bool hasRunLow = _stage == Stage.Done && HasRunLow(Stage.TakesRest) || _stage == Stage.LeavesRest && HasRunLow(Stage.TakesSpare);
        if (hasRunLow && (IsServing || _zone.DistanceTo(hero.Transform.Position) <= MarkReach.Ring))
            Enter(Stage.TakesSpare);
        if (!Take(hero))
            EndStage();
        if (_stage != Stage.LeavesRest)
            return;
        Explain();
        // How much the next customers of a hero who serves them will ask for is not known yet.
        if (!IsServing)
            Sign?.Units = GetUnits(_offered!, Stage.TakesRest);
    }

    /// <summary>Whether the hero would hand over anything here, or serve customers.</summary>
    private bool CanServe()
    {
        if (Stall is { HasCustomers: false })
            return false;
        return IsServing && CanServeNext() || HasGoods();
    }

    /// <summary>Whether a customer asks for more than there is, or the mission lacks what it makes of the player's goods.</summary>
    private bool IsWanted()
    {
        for (int i = 0; i < goods.Count; i++)
        {
            if (stock.GetShortage(goods[i]) > 0 || _spare.HelpsMission(_user!, goods[i], units: 1))
                return true;
        }
        return false;
    }

    /// <summary>Whether there will be something for the next customer, who asks for the first good of an empty stall.</summary>
    private bool CanServeNext()
    {
        if (Stall!.RoomForCoins <= 0)
            return false;
        return stock.Total > 0
            || Stall.Goods is [{ Currency.Id: var good } wish, ..]
            && _purse.GetAmount(good) >= Math.Max(wish.MinMaxOrder.Min, stock.GetShortage(good)) && !IsBetterKept(good, _stage);
    }

    private bool IsBetterKept(string good, Stage stage) => stage != Stage.TakesRest && _spare.IsBetterKept(_user!, good);

    /// <summary>Whether the hero has anything that it takes now.</summary>
    private bool HasGoods()
    {
        for (int i = 0; i < goods.Count; i++)
        {
            if (GetUnitsNow(goods[i]) > 0)
                return true;
        }
        return _characters.PlayerMain?.HasLoadFor(stock) == true;
    }

    /// <summary>Whether a quarter of the stock is used up, and the player has something that it takes in a stage.</summary>
    private bool HasRunLow(Stage stage)
    {
        for (int i = 0; i < goods.Count; i++)
        {
            if (3 * stock.Room(goods[i]) >= stock[goods[i]] && GetUnits(goods[i], stage) > 0)
                return true;
        }
        return false;
    }

    private long GetUnitsNow(string good)
    {
        long units = GetUnits(good, _stage == Stage.TakesRest && good != _offered ? Stage.TakesSpare : _stage);
        if (Stall is null || IsServing)
            return units;
        // A customer waits, and the mission still lacks his coins.
        long wish = Math.Min(stock.GetShortage(good), stock.Room(good));
        return wish > units && _spare.HelpsMission(Stall, good, wish) ? wish : units;
    }

    /// <summary>Returns the units from the purse that it takes in a stage.</summary>
    private long GetUnits(string good, Stage stage)
    {
        long held = _purse.GetAmount(good);
        long units = stage switch
        {
            Stage.TakesSpare => GetOffered(good, held),
            Stage.TakesRest when _stage == Stage.TakesRest => held - _keeps,
            // The button first offers what nothing else requires.
            Stage.TakesRest => _spare.GetSurplus(good) is > 0 and var surplus ? surplus : held,
            _ => 0,
        };
        return Math.Min(IsServing ? FitToCustomers(good, units, stage) : units, stock.Room(good));
    }

    /// <summary>Adapts the units for a stage to what the next customers may ask for, where the hero serves them himself.</summary>
    private long FitToCustomers(string good, long units, Stage stage)
    {
        long largestOrder = Stall!.Find(good) is { } sold ? sold.MinMaxOrder.Max - 1 : 0;
        long fitting = Math.Min(units, Math.Max(largestOrder - stock[good], _spare.GetSold(good)));
        long asked = stock.GetShortage(good);
        if (asked <= fitting || asked > _purse.GetAmount(good))
            return fitting;
        // Less than the customer asks for would be lost to the player without a sale.
        return IsBetterKept(good, stage) ? 0 : asked;
    }

    /// <summary>Returns the units of a good that it takes unasked.</summary>
    private long GetOffered(string good, long held)
    {
        long spare = _spare.GetSpare(_user, good);
        if (Stall is null || IsServing)
            return spare;
        long left = _brought.GetValueOrDefault(good, held) / 2;
        return Math.Min(spare, Math.Max(held - left, _spare.GetSold(good)));
    }

    /// <returns>False when there is nothing more to take, and all has landed.</returns>
    private bool Take(CharacterView hero)
    {
        bool isTaking = false;
        for (int i = 0; i < goods.Count; i++)
        {
            if (_purse.GetCurrencyDataById(goods[i]) is { shouldPlayerStack: false } currency)
                isTaking |= Pay(stock.AccountOf(currency), hero);
        }
        if (!hero.HasLoadFor(stock))
            return isTaking;
        if (hero.CanDrop())
            hero.DropLootInStock(stock, (ISceneItem?)Stand ?? _zone);
        return true;
    }

    /// <returns>Whether goods are on their way.</returns>
    private bool Pay(CurrencyAccount account, CharacterView hero)
    {
        // The next payment begins when the previous one has landed.
        if (!account.IsCompleted)
            return true;
        long amount = GetUnitsNow(account.Currency.Id);
        if (amount > 0)
            _purse.SpendGradualResources(account, amount, (ISceneItem?)Stand ?? _zone, hero, useSpeed: Stand is not null);
        return amount > 0;
    }

    private void EndStage()
    {
        if (_stage == Stage.TakesSpare && FindLeft() is { } left)
        {
            _offered = left;
            Enter(Stage.LeavesRest);
            _reason = null;
            Explain();
        }
        else if (!IsServing && _stage is Stage.TakesSpare or Stage.TakesRest)
        {
            // While he serves customers, the next one may ask for more.
            Enter(Stage.Done);
        }
    }

    /// <summary>Says on the sign why it leaves the offered good to the player, and again when the reason changes.</summary>
    private void Explain()
    {
        var reason = FindReason(_offered!);
        if (reason == _reason)
            return;
        _reason = reason;
        string words = reason switch
        {
            Reason.Half => _words.Get("intake_left"),
            Reason.Customers => _words.Get("intake_waiting"),
            _ => _spare.ExplainUse(_offered!),
        };
        Sign?.Explain(words, _purse.GetCurrencyDataById(_offered!)?.icon);
    }

    private Reason FindReason(string good)
    {
        if (_spare.GetSpare(_user, good) > 0)
            return Reason.Half;
        return Stall is not null && !IsServing && _spare.HelpsMission(Stall, good, units: 1) ? Reason.Customers : Reason.Use;
    }

    /// <summary>Returns a good that it takes from the player only if he says so, or null.</summary>
    private string? FindLeft()
    {
        for (int i = 0; i < goods.Count; i++)
        {
            if (GetUnits(goods[i], Stage.TakesRest) > 0 && (!IsServing || IsBetterKept(goods[i], _stage)))
                return goods[i];
        }
        return null;
    }

    private void TakeRest()
    {
        _keeps = IsServing ? 0 : _purse.GetAmount(_offered!) - GetUnits(_offered!, Stage.TakesRest);
        Enter(Stage.TakesRest);
    }

    private void Enter(Stage stage)
    {
        _stage = stage;
        Sign?.Clear();
    }

    private void BeginVisit()
    {
        foreach (string good in goods)
            _brought.TryAdd(good, _purse.GetAmount(good));
        CheckMissing();
    }

    /// <summary>Counts goods that reach the player during his visit, such as those of a pile that are still flying to him.</summary>
    private void Receive(CurrencyAmount gain)
    {
        if (_brought.TryGetValue(gain.Id, out long brought))
            _brought[gain.Id] = CurrencyAmount.Sum(brought, gain.Amount);
        // The button named what it would take.
        if (_stage == Stage.TakesRest && !IsServing && gain.Id == _offered)
            _keeps = CurrencyAmount.Sum(_keeps, gain.Amount);
    }

    private void EndVisit()
    {
        _stage = Stage.TakesSpare;
        _brought.Clear();
    }

    /// <summary>Stops when the hero walks on, even if he stays on the mark. What he hasn't handed over yet is left to him again.</summary>
    private void Interrupt()
    {
        stock.StopPayments();
        Sign?.Clear();
        if (_stage is Stage.LeavesRest or Stage.TakesRest)
            _stage = Stage.TakesSpare;
    }

    /// <summary>
    /// Tells the player what is missing if a customer asks for more than he has, or if he brings nothing to an empty stock. Beside a stock that isn't
    /// empty, he may have come to serve customers, or to look.
    /// </summary>
    private void CheckMissing()
    {
        if (IsServing && goods.FirstOrDefault(good => stock.GetShortage(good) > _purse.GetAmount(good)) is { } wish)
        {
            _shortage.Show([_purse.MakeAmount(wish, stock.GetShortage(wish) - _purse.GetAmount(wish))]);
            return;
        }
        if (stock.Total > 0 || Stall is { HasCustomers: false }
            || goods.Select(_purse.GetCurrencyDataById).Any(good => good is not null && (_purse.HasCurrency(good.Id) || _characters.GetStackAmount(good) > 0)))
            return;
        _shortage.Show(goods.Where(good => stock.Room(good) > 0).Take(1).Select(good => _purse.MakeAmount(good, stock.Room(good))));
    }
}
