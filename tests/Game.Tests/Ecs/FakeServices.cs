/*
 * Stands in for seven game services with one object, so that a test can compare their calls in a
 * single sequence. Methods that the tests look at append a short text to Calls, and those that
 * throw NotSupportedException turn an unplanned call into an error. The state is small: the hero,
 * the game data and the quit flag can change, while currency balances stay empty. Tests compare
 * the texts literally, so a changed format breaks their expectations.
 */
using System.Numerics;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;
using R3;

namespace Keepshore.Game.Tests.Ecs;

/// <summary>Replaces the services that entity systems use in these tests, and records the calls that matter.</summary>
internal sealed class FakeServices : IApplicationState, IMainPlayerProvider, ICurrencyController, IRewardController,
    IUiCharItemReceivedInfoViewPresenter, IEquipmentAnimationService, IGameDataController
{
    public List<string> Calls { get; } = [];
    /// <summary>
    /// Empty streams complete as soon as they are subscribed to and send no value, so subscribers
    /// never see a pause, quit or reset in a test.
    /// </summary>
    public Observable<bool> OnPause => Observable.Empty<bool>();
    public Observable<Unit> OnQuit => Observable.Empty<Unit>();
    public bool IsPaused => false;
    public bool HasInternet => false;
    public bool IsApplicationQuit { get; set; }
    /// <summary>
    /// Null until EcsWorld.AddHero sets it; a second hero replaces the first.
    /// </summary>
    public CharacterView? PlayerMain { get; set; }
    /// <summary>
    /// One object for the lifetime of the fake, so what a test puts in before placing objects is
    /// what the systems read, and what they store can be read back.
    /// </summary>
    public GameDataVo CurrentGameData { get; } = new();
    public bool IsDefaultData => false;
    public Observable<Unit> OnReset => Observable.Empty<Unit>();
    public Observable<LoadedData> OnSetLoadedData => Observable.Empty<LoadedData>();
    public Observable<string> OnCurrencyInit => Observable.Empty<string>();
    public Observable<string> OnCurrencyChange => Observable.Empty<string>();
    public Observable<CurrencyAmount> OnCurrencySpend => Observable.Empty<CurrencyAmount>();
    public Observable<CurrencyAmount> OnCurrencyAdd => Observable.Empty<CurrencyAmount>();
    public IReadOnlyDictionary<string, long> Currencies { get; } = new Dictionary<string, long>();
    public IReadOnlyDictionary<string, CurrencyData> CurrencyData { get; } = new Dictionary<string, CurrencyData>();

    /// <summary>
    /// Nothing is stored: the entry only shows that a save was requested. SaveNow reports success
    /// without leaving an entry.
    /// </summary>
    public void Save() => Calls.Add("save");

    public bool SaveNow() => true;

    public GameDataVo GetCurrentGameDataForSaveOnly() => CurrentGameData;

    public NoAdsOfferVo GetNoAdsOffer() => CurrentGameData.NoAdsOffer;

    /// <summary>
    /// The callback isn't invoked, so code that continues from result doesn't run.
    /// </summary>
    public void LoadLocalData(Action<bool>? result) => Calls.Add("load");

    public void Reset() => Calls.Add("reset");

    public void ApplyGameData() => Calls.Add("apply");

    /// <summary>
    /// Zero for any id, since AddCurrency and SpendCurrency only record the call and keep no
    /// balance.
    /// </summary>
    public long GetAmount(string id) => 0;

    public long GetFlying(string id) => 0;

    /// <summary>
    /// The flags are left out of the text, so a test can't tell calls apart by them.
    /// </summary>
    public void AddCurrency(CurrencyAmount amount, bool playSound = true, bool skipConverted = false, bool skipSendAnalytics = false)
        => Calls.Add($"add {amount.Id} {amount.Amount}");

    public void SpendCurrency(CurrencyAmount amount, bool playSound = true, Vector3? place = null) => Calls.Add($"spend {amount.Id} {amount.Amount}");

    public void SetCurrency(CurrencyAmount amount) => Calls.Add($"set {amount.Id} {amount.Amount}");

    public void Owe(CurrencyAmount amount) => Calls.Add($"owe {amount.Id} {amount.Amount}");

    public void Refund(CurrencyAmount amount) => Calls.Add($"refund {amount.Id} {amount.Amount}");
    public void Forget(CurrencyAmount amount) => Calls.Add($"forget {amount.Id} {amount.Amount}");

    public Flight SpendGradualResources(CurrencyAccount account, long amount, ISceneItem target, ISceneItem payer,
        Action<CurrencyAmount>? onFlyComplete = null, Action? complete = null, bool useSpeed = false) => throw new NotSupportedException();

    public Flight SpendToResourcePanel(CurrencyAmount amount, Vector3 position) => throw new NotSupportedException();

    public Flight SpendGradualToResourcePanel(CurrencyAmount amount, Vector3 position) => throw new NotSupportedException();

    public Flight CollectReward(CurrencyAmount amount, Vector3 position) => throw new NotSupportedException();

    public Flight PlayerMainAddCurrency(CurrencyAmount amount, Vector3 position, Action<CurrencyAmount>? flyComplete = null, long unitsPerPiece = long.MaxValue)
        => throw new NotSupportedException();

    public void OpenShowDisassemble(string guid, Action? closeAction) => throw new NotSupportedException();

    public void OpenShowMerge(string guid, Action? closeAction) => throw new NotSupportedException();

    public void OpenChestReward(
        IReadOnlyList<KeyValuePair<string, int>>? rewardItems, IReadOnlyList<CurrencyAmount>? rewardCurrency,
        Action? closeAction) => throw new NotSupportedException();

    /// <summary>
    /// The returned animation sits on a new scene object of its own, which isn't added to the
    /// loop's scene here.
    /// </summary>
    public LootAnimation DropOnTheGround(CurrencyAmount currencyAmount, Vector3 spawnPosition, bool shouldStack, float curveMult)
    {
        Calls.Add($"drop {currencyAmount.Id} {currencyAmount.Amount}");
        return new SceneObject("loot").Add(new LootAnimation());
    }

    public void ThrowOnTheGround(CurrencyAmount currencyAmount, Vector3 from, Vector3 goal) => throw new NotSupportedException();

    /// <summary>
    /// Amount, limit and owner all show, as in "drop Wood 3 in 2 for hero". With a null owner
    /// nothing follows "for ".
    /// </summary>
    public void DropLootInGround(
        CurrencyAmount currencyAmount, Vector3 position, bool shouldStack, int maxInDrop, CharacterView? characterOwner, float curveMult)
        => Calls.Add($"drop {currencyAmount.Id} {currencyAmount.Amount} in {maxInDrop} for {characterOwner?.Object.Name}");

    public void DropPaidLoot(CurrencyAmount currencyAmount, Vector3 position, int maxInDrop, float curveMult) => throw new NotSupportedException();

    /// <summary>
    /// Only fills the given list, without an entry in Calls; the names show up later, when
    /// OpenRewardsListItem joins them.
    /// </summary>
    public void ApplyRewardItems(List<ItemAmount> items, RewardsListItem rewards)
        => rewards.Items.AddRange(items.Select(item => KeyValuePair.Create(item.name, item.amount)));

    public void ApplyRewardSkins(List<ItemAmount> skins, RewardsListItem rewards)
        => rewards.Skins.AddRange(skins.Select(skin => KeyValuePair.Create(skin.name, skin.amount)));

    /// <summary>
    /// Writes the same text as AddCurrency, one entry per amount, so Calls doesn't show which of
    /// the two was used.
    /// </summary>
    public void ApplyRewardCurrencies(List<CurrencyAmount> currencyAmounts)
        => Calls.AddRange(currencyAmounts.Select(amount => $"add {amount.Id} {amount.Amount}"));

    /// <summary>
    /// Records currencies only: items and skins in the list leave no entry.
    /// </summary>
    public void ApplyRewards(RewardsListItem rewards) => ApplyRewardCurrencies(rewards.Currencies);

    /// <summary>
    /// Joins the item names with commas, so items Axe and Bow give "window Axe,Bow"; closeAction
    /// isn't invoked.
    /// </summary>
    public void OpenRewardsListItem(RewardsListItem rewardsListItem, Action? closeAction)
        => Calls.Add($"window {string.Join(",", rewardsListItem.Items.Select(item => item.Key))}");

    public void PlayWeaponEquip(string itemId) => Calls.Add($"equip {itemId}");
}
