using Keepshore.Engine.Flights;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>The player's purse, and the flights of currency into it and out of it.</summary>
public interface ICurrencyController
{
    /// <summary>Emits the id of each currency once, when the level takes the amounts from the save.</summary>
    Observable<string> OnCurrencyInit { get; }

    /// <summary>Emits the id of a currency whenever its amount was set.</summary>
    Observable<string> OnCurrencyChange { get; }

    /// <summary>Emits each expense, and each refund as a negative amount.</summary>
    Observable<CurrencyAmount> OnCurrencySpend { get; }

    Observable<CurrencyAmount> OnCurrencyAdd { get; }

    /// <summary>The player's amounts, by currency id.</summary>
    IReadOnlyDictionary<string, long> Currencies { get; }

    /// <summary>All defined currencies, by id.</summary>
    IReadOnlyDictionary<string, CurrencyData> CurrencyData { get; }

    long GetAmount(string id);

    /// <summary>Returns how much of a currency flies to the player now.</summary>
    long GetFlying(string id);

    /// <summary>Adds an amount to the purse, converted first if its currency is converted on pickup.</summary>
    void AddCurrency(CurrencyAmount amount, bool playSound = true, bool skipConverted = false, bool skipSendAnalytics = false);

    /// <summary>Takes an amount out of the purse, or everything when the purse holds less. Whether the player can pay has to be checked before.</summary>
    /// <param name="place">The place in the world where the player sees what he has spent; by default the counter.</param>
    void SpendCurrency(CurrencyAmount amount, bool playSound = true, Vector3? place = null);

    /// <summary>Sets the player's amount without reporting a gain or an expense.</summary>
    void SetCurrency(CurrencyAmount amount);

    /// <summary>
    /// Records in the save that the player is owed an amount. It is credited when the next level starts, unless
    /// <see cref="Forget"/> has removed it before.
    /// </summary>
    void Owe(CurrencyAmount amount);

    /// <summary>Gives back what the player has paid for something that he didn't get. It then counts as not spent, rather than as a gain.</summary>
    void Refund(CurrencyAmount amount);

    /// <summary>Removes a debt, since the player received the amount in another way.</summary>
    void Forget(CurrencyAmount amount);

    /// <summary>
    /// Pays into an account with pieces that fly from the payer. Never launches more than the purse holds or the account still
    /// lacks. Each piece is booked on both sides when it lands; what has not landed when the flight is cut stays in the purse.
    /// </summary>
    /// <param name="target">Where the pieces land. The flight is cut when it is gone.</param>
    /// <param name="onFlyComplete">Called after each booking with the booked amount.</param>
    /// <param name="complete">Called at the end of the flight, unless it was cut.</param>
    /// <param name="useSpeed">Whether the pieces fly in quick succession and onto the target, instead of into the ground round it.</param>
    Flight SpendGradualResources(
        CurrencyAccount account, long amount, ISceneItem target, ISceneItem payer, Action<CurrencyAmount>? onFlyComplete = null, Action? complete = null,
        bool useSpeed = false);

    /// <summary>
    /// Credits an amount and shows it flying from a position into the purse, whose number grows with each piece. If the flight is
    /// cut short, the rest is credited all the same.
    /// </summary>
    Flight SpendToResourcePanel(CurrencyAmount amount, Vector3 position);

    /// <summary>Does the same within a maximum time, however large the amount is.</summary>
    Flight SpendGradualToResourcePanel(CurrencyAmount amount, Vector3 position);

    /// <summary>Does the same with ten pieces at most, for a reward that the player takes in a window.</summary>
    Flight CollectReward(CurrencyAmount amount, Vector3 position);

    /// <summary>Credits an amount and shows it flying to the hero. It is credited even if the flight is cut short.</summary>
    /// <param name="flyComplete">Called with the amount of each piece that lands.</param>
    /// <param name="unitsPerPiece">Units that each piece carries. By default, there is one piece for the whole amount.</param>
    Flight PlayerMainAddCurrency(CurrencyAmount amount, Vector3 position, Action<CurrencyAmount>? flyComplete = null, long unitsPerPiece = long.MaxValue);

    /// <summary>Drops the amount on the ground as one piece, which belongs to the player only once he has picked it up.</summary>
    /// <param name="shouldStack">Whether the hero carries the piece on his back, instead of adding it to the purse.</param>
    /// <param name="curveMult">Factor for the distance at which the piece lands.</param>
    LootAnimation DropOnTheGround(CurrencyAmount currencyAmount, Vector3 spawnPosition, bool shouldStack, float curveMult);

    /// <summary>Puts down what the hero carried. He picks it up again only after he has entered a drop zone.</summary>
    void ThrowOnTheGround(CurrencyAmount currencyAmount, Vector3 from, Vector3 goal);

    /// <summary>Drops the amount as several pieces, <paramref name="maxInDrop"/> at most.</summary>
    /// <param name="characterOwner">The only character who may carry the pieces away; if null, the hero may.</param>
    /// <inheritdoc cref="DropOnTheGround"/>
    void DropLootInGround(CurrencyAmount currencyAmount, Vector3 position, bool shouldStack, int maxInDrop, CharacterView? characterOwner, float curveMult);

    /// <summary>
    /// Drops what the player has paid for as several pieces for the purse. Those that he leaves there are credited when the next level starts.
    /// </summary>
    /// <inheritdoc cref="DropLootInGround"/>
    void DropPaidLoot(CurrencyAmount currencyAmount, Vector3 position, int maxInDrop, float curveMult);
}

/// <inheritdoc cref="ICurrencyController"/>
public sealed class CurrencyController(
    GameConfig gameConfig, SignalBus signals, GameContext context, FlightSystem flights, LootShow show, GroundLoot ground, ResourceMovements movements,
    Clock clock)
    : ICurrencyController, ISetLoadedData, ITickable
{
    private readonly Subject<string> _onCurrencyInit = new();
    private readonly Subject<string> _onCurrencyChange = new();
    private readonly Subject<CurrencyAmount> _onCurrencySpend = new();
    private readonly Subject<CurrencyAmount> _onCurrencyAdd = new();

    /// <summary>
    /// The player's amounts by currency id. Once loaded, this is the dictionary of the save document itself, so that the save is always current.
    /// </summary>
    private Dictionary<string, long> _purse = gameConfig.CurrencyData.Values.ToDictionary(static currency => currency.Id,
        static currency => (long)currency.startValue);

    /// <summary>Amounts owed to the player, by the guid of the gain.</summary>
    private Dictionary<string, CurrencyTransaction> _pending = [];

    /// <summary>Amounts that fly to the player, by currency id.</summary>
    private readonly Dictionary<string, long> _flying = [];

    /// <summary>Amounts that were already owed when the level started, until its first step credits them.</summary>
    private KeyValuePair<string, CurrencyTransaction>[] _owedAtStart = [];

    public Observable<string> OnCurrencyInit => _onCurrencyInit;
    public Observable<string> OnCurrencyChange => _onCurrencyChange;
    public Observable<CurrencyAmount> OnCurrencySpend => _onCurrencySpend;
    public Observable<CurrencyAmount> OnCurrencyAdd => _onCurrencyAdd;
    public IReadOnlyDictionary<string, long> Currencies => _purse;
    public IReadOnlyDictionary<string, CurrencyData> CurrencyData => gameConfig.CurrencyData;
    private CharacterView? Hero => context.PlayerEntity?.CharacterView.Value;

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        _purse = data.Currencies;
        _pending = data.CurrenciesAddTransaction;
        _owedAtStart = [.. _pending];
        foreach (var currency in gameConfig.CurrencyData.Values)
        {
            _purse[currency.Id] = Math.Max(0, _purse.GetValueOrDefault(currency.Id, currency.startValue));
            _onCurrencyInit.OnNext(currency.Id);
        }
    }

    /// <summary>
    /// Credits what the player was still owed when the previous level ended. This waits for the first step, when all listeners are subscribed.
    /// </summary>
    public void Tick()
    {
        if (_owedAtStart.Length == 0)
            return;
        var credits = _owedAtStart;
        _owedAtStart = [];
        foreach (var (guid, owed) in credits)
        {
            _pending.Remove(guid);
            AddCurrency(new CurrencyAmount(gameConfig.GetCurrencyData(owed.Id ?? ""), owed.Amount), playSound: false, skipConverted: true);
        }
    }

    public long GetAmount(string id) => _purse.GetValueOrDefault(id);

    public void AddCurrency(CurrencyAmount amount, bool playSound = true, bool skipConverted = false, bool skipSendAnalytics = false)
    {
        if (!amount.IsValid || amount.Amount == 0)
            return;
        var booked = skipConverted ? amount : GetConverted(amount);
        booked.RaiseToZero();
        if (!skipSendAnalytics)
            movements.Record(EResourceMovementType.income, booked, GetAmount(booked.Id));
        Set(booked.Id, CurrencyAmount.Sum(GetAmount(booked.Id), booked.Amount));
        _onCurrencyAdd.OnNext(booked);
        if (playSound)
            signals.Fire(new SignalPlaySoundFx(booked.Currency!.soundGetCurrency));
        signals.Fire(new SignalSaveGame());
    }

    public void SpendCurrency(CurrencyAmount amount, bool playSound = true, Vector3? place = null)
    {
        if (!amount.IsValid)
            return;
        Spend(amount, playSound);
        signals.Fire(new SignalSpent(amount, place));
    }

    public void SetCurrency(CurrencyAmount amount)
    {
        amount.RaiseToZero();
        Set(amount.Id, amount.Amount);
        signals.Fire(new SignalSaveGame());
    }

    public void Refund(CurrencyAmount amount)
    {
        if (!amount.IsValid || amount.Amount <= 0)
            return;
        movements.Record(EResourceMovementType.income, amount, GetAmount(amount.Id));
        Set(amount.Id, CurrencyAmount.Sum(GetAmount(amount.Id), amount.Amount));
        _onCurrencySpend.OnNext(new CurrencyAmount(amount.Currency, -amount.Amount));
        signals.Fire(new SignalSaveGame());
    }

    public void Owe(CurrencyAmount amount) => Promise(GetConverted(amount), amount.Guid);

    public void Forget(CurrencyAmount amount) => _pending.Remove(amount.Guid);

    public Flight SpendGradualResources(
        CurrencyAccount account, long amount, ISceneItem target, ISceneItem payer, Action<CurrencyAmount>? onFlyComplete = null, Action? complete = null,
        bool useSpeed = false)
    {
        var currency = account.Currency;
        var drop = currency.lootData.lootDropOnSpendData;
        return account.Incoming = flights.Launch(new FlightPlan
        {
            Amount = amount,
            Gap = useSpeed ? .07f : drop.spendDelayInSequence,
            MaxDuration = useSpeed ? 1 : currency.lootData.maxSpendDuration,
            AirSeconds = drop.durationDrop + drop.durationFlyToTarget,
            AirSpread = drop.durationDropRandom,
            IsOwed = false,
            Account = account,
            Room = () => Math.Min(GetAmount(currency.Id), account.Remaining),
            Target = target,
            Show = _ => useSpeed
                ? show.Carry(currency, payer.Object.Transform.Position + Vector3.UnitY, target, height: 0)
                : show.Pay(currency, payer, target.Object.Transform.Position),
            Landed = piece =>
            {
                var landed = new CurrencyAmount(currency, piece.Units);
                // The player sees the pieces themselves.
                Spend(landed, playSound: true);
                account.Add(piece.Units);
                onFlyComplete?.Invoke(landed);
            },
            Ended = flight =>
            {
                if (!flight.IsAborted)
                    complete?.Invoke();
            },
        });
    }

    public Flight SpendToResourcePanel(CurrencyAmount amount, Vector3 position) => FlyToPanel(amount, position, static gain => gain.Currency!.itemFlyRate);

    public Flight SpendGradualToResourcePanel(CurrencyAmount amount, Vector3 position) => FlyToPanel(amount, position, static _ => 0);

    public Flight CollectReward(CurrencyAmount amount, Vector3 position)
    {
        const int MaxPieces = 10;
        return FlyToPanel(amount, position, static gain => (gain.Amount + MaxPieces - 1) / MaxPieces);
    }

    public Flight PlayerMainAddCurrency(CurrencyAmount amount, Vector3 position, Action<CurrencyAmount>? flyComplete = null, long unitsPerPiece = long.MaxValue)
    {
        const float ArrivalHeight = 1.2f;
        var gain = GetConverted(amount).Copy();
        var currency = CurrencyOf(gain);
        var drop = currency.lootData.lootDropOnSpendData;
        return Give(gain, flyComplete, new FlightPlan
        {
            UnitsPerPiece = unitsPerPiece,
            AirSeconds = drop.durationDrop + drop.durationFlyToTarget,
            AirSpread = drop.durationDropRandom,
            IsOwed = true,
            Show = _ => Hero is { } hero ? show.Carry(currency, position, hero, ArrivalHeight) : null,
        });
    }

    public LootAnimation DropOnTheGround(CurrencyAmount currencyAmount, Vector3 spawnPosition, bool shouldStack, float curveMult)
    {
        var piece = ground.Drop(currencyAmount.Copy(), spawnPosition, null, curveMult, Collect);
        piece.ShouldStack = shouldStack;
        return piece;
    }

    public void ThrowOnTheGround(CurrencyAmount currencyAmount, Vector3 from, Vector3 goal)
    {
        const float Spread = .3f;
        var piece = ground.Drop(currencyAmount, from, goal, Spread, Collect);
        piece.ShouldStack = piece.IsHeldForDropZone = true;
    }

    public void DropLootInGround(
        CurrencyAmount currencyAmount, Vector3 position, bool shouldStack, int maxInDrop, CharacterView? characterOwner, float curveMult)
    {
        foreach (var part in Split(currencyAmount, maxInDrop))
            DropOnTheGround(part, position, shouldStack, curveMult).ownerCharacterView = characterOwner;
    }

    public void DropPaidLoot(CurrencyAmount currencyAmount, Vector3 position, int maxInDrop, float curveMult)
    {
        foreach (var part in Split(currencyAmount, maxInDrop))
        {
            var piece = DropOnTheGround(part, position, shouldStack: false, curveMult);
            piece.IsOwed = true;
            Owe(piece.currencyAmount!);
        }
    }

    public long GetFlying(string id) => _flying.GetValueOrDefault(id);

    /// <summary>Divides an amount into parts of at least 1. Those in between are rounded up, so that the parts differ.</summary>
    private static IEnumerable<CurrencyAmount> Split(CurrencyAmount amount, int maxParts)
    {
        double share = Math.Max(1, (double)amount.Amount / maxParts);
        long left = amount.Amount;
        for (int i = 0; i < maxParts && left > 0; i++)
        {
            long part = Math.Min(left, (long)(i % 2 == 0 ? Math.Round(share) : Math.Ceiling(share)));
            left -= part;
            yield return new CurrencyAmount(amount.Currency, part);
        }
    }

    private static CurrencyData CurrencyOf(CurrencyAmount gain) => gain.Currency ?? throw new ArgumentException("The amount has no currency", nameof(gain));

    private void Spend(CurrencyAmount amount, bool playSound)
    {
        amount.RaiseToZero();
        movements.Record(EResourceMovementType.outcome, amount, GetAmount(amount.Id));
        Set(amount.Id, Math.Max(0, GetAmount(amount.Id) - amount.Amount));
        _onCurrencySpend.OnNext(amount);
        if (playSound)
            signals.Fire(new SignalPlaySoundFx(amount.Currency!.soundSpendCurrency));
        signals.Fire(new SignalSaveGame());
    }

    /// <param name="unitsPerPiece">Returns how many units each piece carries; 0 if only the maximum time decides.</param>
    private Flight FlyToPanel(CurrencyAmount amount, Vector3 position, Func<CurrencyAmount, long> unitsPerPiece)
    {
        // Converted as a whole, since single pieces would be rounded down to nothing.
        var gain = GetConverted(amount).Copy();
        var currency = CurrencyOf(gain);
        var (drop, flight) = (currency.lootData.lootDropData, currency.lootData.lootFlyToResourceData);
        return Give(gain, null, new FlightPlan
        {
            UnitsPerPiece = unitsPerPiece(gain),
            Gap = flight.spendDelayInSequence,
            MaxDuration = flight.maxSpendDuration,
            AirSeconds = drop.durationDrop + flight.durationDrop,
            AirSpread = drop.durationDropRandom,
            IsOwed = true,
            Show = _ => show.Collect(currency, position, Hero),
        });
    }

    /// <summary>Sends an amount to the player. The save records what has not landed yet as owed to him.</summary>
    private Flight Give(CurrencyAmount gain, Action<CurrencyAmount>? flyComplete, FlightPlan plan)
    {
        var pending = Promise(gain, gain.Guid);
        _flying[gain.Id] = GetFlying(gain.Id) + pending.Amount;
        return flights.Launch(plan with
        {
            Amount = pending.Amount,
            Landed = piece =>
            {
                pending.Amount -= piece.Units;
                _flying[gain.Id] -= piece.Units;
                if (pending.Amount <= 0)
                    _pending.Remove(gain.Guid);
                var landed = new CurrencyAmount(gain.Currency, piece.Units);
                AddCurrency(landed, playSound: true, skipConverted: true);
                flyComplete?.Invoke(landed);
            },
        });
    }

    private CurrencyTransaction Promise(CurrencyAmount gain, string guid)
    {
        var pending = new CurrencyTransaction(gain.Id, Math.Max(0, gain.Amount), guid, clock.UtcNow);
        if (pending.Amount > 0)
            _pending[guid] = pending;
        signals.Fire(new SignalSaveGame());
        return pending;
    }

    private static CurrencyAmount GetConverted(CurrencyAmount amount)
        => amount.Currency is { convertOnPickup: true, convertToCurrency: { } other } currency
            ? new CurrencyAmount(other, CurrencyAmount.Exchange(amount.Amount, (decimal)currency.conversionRate))
            : amount;

    private void Set(string id, long amount)
    {
        _purse[id] = amount;
        _onCurrencyChange.OnNext(id);
    }

    private void Collect(LootAnimation piece)
    {
        var from = piece.Transform.Position;
        // From here on, it is owed as a part of its flight.
        if (piece.IsOwed)
            Forget(piece.currencyAmount!);
        PlayerMainAddCurrency(piece.currencyAmount!, from,
            landed => signals.Fire(SignalShowItemIndicator.Currency(landed, Hero?.GetIndicatorSpawnPoint() ?? from)));
        show.Release(piece);
    }
}
