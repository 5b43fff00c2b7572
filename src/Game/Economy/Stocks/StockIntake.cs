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
/// <item>It fills the stock with the goods that it takes unasked (<see cref="IntakeAmounts"/>), and again when a quarter of that is used up and his ring
/// touches the mark. So it doesn't take each new log from a hero who stays there, but he doesn't wait in vain either. What he carries on his back always
/// follows as soon as there is room.</item>
/// <item>If it leaves him something, a sign says why. Its button hands over the rest of that good, for a player who knows better.</item>
/// </list>
/// </remarks>
/// <param name="goods">All goods that it can accept. The stock decides how much of each it accepts now.</param>
public sealed class StockIntake(Stock stock, params IReadOnlyList<string> goods) : Component
{
    /// <summary>Distance that the hero moves at least when the player lets him take a step, in metres.</summary>
    private const float MinStep = .1f;

    private Clock _clock = null!;
    private ICurrencyController _purse = null!;
    private ICharactersController _characters = null!;
    private SpareGoods _spare = null!;
    private Shortage _shortage = null!;
    private ILocalizationProvider _words = null!;
    private TriggerZone _zone = null!;
    private IntakeAmounts _amounts = null!;
    private Stage _stage;

    /// <summary>The good that the sign offers to hand over.</summary>
    private string? _offered;

    /// <summary>The good that the player has handed over with the button, and where the hero stood. It is forgotten when he takes a step.</summary>
    private (string? Good, Vector3 Place) _handedOver;

    /// <summary>What the sign says: that the player could spare more, or what he needs the good for. It is null before the sign says anything.</summary>
    private (bool HasMore, GoodsUse Use)? _said;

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

    public Stock Stock => stock;
    public IReadOnlyList<string> Goods => goods;

    /// <summary>Where all goods land. When null, they land in the zone, and payments take longer.</summary>
    public SceneObject? Stand { get; init; }

    /// <summary>Says why it leaves something to the player.</summary>
    public KeptSign? Sign { get; init; }

    /// <summary>The stall whose customers buy the goods, or null if the building uses them itself.</summary>
    public CurrencyGroupBuilding? Stall { get; private set; }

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
        var user = Object.FindAbove<IGoodsUser>();
        Stall = user as CurrencyGroupBuilding;
        _amounts = new IntakeAmounts(stock, user, purse, spare);
        _zone.CanServe = CanServe;
        _zone.CallsHero = () => (_amounts.IsServing || HelpsMission()) && CanServe();
        purse.OnCurrencyAdd.Subscribe(_amounts.Receive).TiedTo(this);
        Sign?.ButtonHandOver.Clicked.Subscribe(_ => TakeRest()).TiedTo(this);
        _zone.OnActivate.Subscribe(_ => BeginVisit()).TiedTo(this);
        _zone.OnDeactivate.Subscribe(_ => Interrupt()).TiedTo(this);
        _zone.OnSwitchOff.Subscribe(_ => Interrupt()).TiedTo(this);
    }

    protected override void OnUpdate()
    {
        if (_characters.PlayerMain is not { } hero)
            return;
        if (_handedOver.Good is not null && Vector3.Distance(hero.Transform.Position, _handedOver.Place) > MinStep)
            _handedOver = default;
        if (!_zone.IsActive)
        {
            if (_zone.DistanceTo(hero.Transform.Position) > MarkReach.Head)
                EndVisit();
            return;
        }
        if (!_clock.Every(4) || Stall is { HasCustomers: false })
            return;
        // Where his ring doesn't touch the mark, he may only be passing the time, unless he serves customers there.
        if (HasRunLow() && (_amounts.IsServing || _zone.DistanceTo(hero.Transform.Position) <= MarkReach.Ring))
            Enter(Stage.TakesSpare);
        if (!Take(hero))
            EndStage();
        if (_stage == Stage.LeavesRest)
            ShowRest();
    }

    /// <summary>Whether the hero would hand over anything here, or serve customers.</summary>
    private bool CanServe()
    {
        if (Stall is { HasCustomers: false })
            return false;
        return _amounts.IsServing && CanServeNext() || HasGoods();
    }

    /// <summary>Whether there will be something for the next customer, who asks for the first good of an empty stall.</summary>
    private bool CanServeNext()
    {
        if (Stall!.RoomForCoins <= 0)
            return false;
        return stock.Total > 0
            || Stall.Goods is [{ Currency.Id: var good }, ..] && _purse.HasCurrency(good) && (_stage == Stage.TakesRest || !_amounts.IsBetterKept(good));
    }

    /// <summary>Whether the mission lacks what the building makes. Otherwise he may keep his goods for something else.</summary>
    private bool HelpsMission()
    {
        for (int i = 0; i < goods.Count; i++)
        {
            if (_amounts.HelpsMission(goods[i]))
                return true;
        }
        return false;
    }

    /// <summary>Whether the hero has anything that it takes now.</summary>
    private bool HasGoods()
    {
        for (int i = 0; i < goods.Count; i++)
        {
            if (GetUnits(goods[i]) > 0)
                return true;
        }
        return _characters.PlayerMain?.HasLoadFor(stock) == true;
    }

    /// <summary>
    /// Whether a quarter of the stock is used up, or anything while the mission lacks what the building makes, and the player has something for it. Once it is
    /// done, what it would leave him counts too, so that it can say why.
    /// </summary>
    private bool HasRunLow()
    {
        if (_stage is not (Stage.Done or Stage.LeavesRest))
            return false;
        for (int i = 0; i < goods.Count; i++)
        {
            bool countsRest = _stage == Stage.Done && MayOffer(goods[i]);
            bool isLow = 3 * stock.Room(goods[i]) >= stock[goods[i]] || stock.Room(goods[i]) > 0 && _amounts.HelpsMission(goods[i]);
            if (isLow && (countsRest ? _amounts.GetRest(goods[i]) : _amounts.GetUnasked(goods[i])) > 0)
                return true;
        }
        return false;
    }

    /// <summary>Returns the units from the purse that it takes now.</summary>
    private long GetUnits(string good)
    {
        long units = _stage switch
        {
            Stage.TakesRest when good == _offered => _amounts.GetAgreed(good),
            Stage.TakesSpare or Stage.TakesRest => _amounts.GetUnasked(good),
            _ => 0,
        };
        return Math.Max(units, _amounts.GetWish(good));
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
        long amount = GetUnits(account.Currency.Id);
        if (amount > 0)
            _purse.SpendGradualResources(account, amount, (ISceneItem?)Stand ?? _zone, hero, useSpeed: Stand is not null);
        return amount > 0;
    }

    private void EndStage()
    {
        if (_stage == Stage.TakesSpare && FindLeft() is { } left)
        {
            Enter(Stage.LeavesRest);
            (_offered, _said) = (left, null);
        }
        else if (!_amounts.IsServing && _stage is Stage.TakesSpare or Stage.TakesRest)
        {
            // While he serves customers, the next one may ask for more.
            Enter(Stage.Done);
        }
    }

    /// <summary>Returns the good of which it would take most from the player if he says so, or null.</summary>
    private string? FindLeft()
    {
        var (left, most) = ((string?)null, 0L);
        for (int i = 0; i < goods.Count; i++)
        {
            if (MayOffer(goods[i]) && _amounts.GetRest(goods[i]) is var rest && rest > most && (!_amounts.IsServing || _amounts.IsBetterKept(goods[i])))
                (left, most) = (goods[i], rest);
        }
        return left;
    }

    /// <summary>
    /// Whether the sign may offer to hand over a good. After a press, the same button must not mean another good for a player who presses once more.
    /// </summary>
    private bool MayOffer(string good) => _handedOver.Good is null || good == _handedOver.Good;

    /// <summary>Says on the sign what it leaves to the player, and why.</summary>
    private void ShowRest()
    {
        long rest = _amounts.GetRest(_offered!);
        if (rest <= 0)
        {
            // Customers have got the last of it, or the stock is full.
            Enter(Stage.TakesSpare);
            return;
        }
        // The mission may change while he stands there.
        (bool HasMore, GoodsUse Use) reason = _amounts.HasMore(_offered!) ? (true, default) : (false, _spare.FindNext(_offered!).Use);
        if (reason != _said)
        {
            Sign?.Explain(reason.HasMore ? _words.Get("intake_left") : _spare.Explain(reason.Use), _purse.GetCurrencyDataById(_offered!)?.icon);
            _said = reason;
        }
        // How much the next customers of a hero who serves them will ask for is not known yet.
        if (!_amounts.IsServing)
            Sign?.Units = rest;
    }

    private void TakeRest()
    {
        _amounts.Agree(_offered!);
        _handedOver = (_offered, _characters.PlayerMain?.Transform.Position ?? default);
        Enter(Stage.TakesRest);
    }

    private void Enter(Stage stage)
    {
        _stage = stage;
        Sign?.Clear();
    }

    private void BeginVisit()
    {
        _amounts.BeginVisit(goods);
        CheckMissing();
    }

    private void EndVisit()
    {
        _stage = Stage.TakesSpare;
        _amounts.EndVisit();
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
    /// Tells the player what is missing if he has nothing of what a customer asks for, or if he brings nothing to an empty stock. Beside a stock that isn't
    /// empty, he may have come to serve customers, or to look.
    /// </summary>
    private void CheckMissing()
    {
        if (_amounts.IsServing && goods.FirstOrDefault(good => stock.GetShortage(good) > 0 && stock[good] == 0 && !_purse.HasCurrency(good)) is { } wish)
        {
            _shortage.Show([_purse.MakeAmount(wish, stock.GetShortage(wish))]);
            return;
        }
        if (stock.Total > 0 || Stall is { HasCustomers: false }
            || goods.Select(_purse.GetCurrencyDataById).Any(good => good is not null && (_purse.HasCurrency(good.Id) || _characters.GetStackAmount(good) > 0)))
            return;
        _shortage.Show(goods.Where(good => stock.Room(good) > 0).Take(1).Select(good => _purse.MakeAmount(good, stock.Room(good))));
    }
}
