using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Inventory.Lessons;

/// <summary>Sells the hero's lessons in a part of a window, with one row for each lesson.</summary>
public interface IUiCharUpgradeViewPresenter
{
    /// <summary>Emits after the rows were refreshed.</summary>
    Observable<Unit> OnUpdateItems { get; }

    Observable<Unit> OnClose { get; }

    /// <inheritdoc cref="LessonSale.HasAttention"/>
    bool HasAttention();

    void Open(UiCharUpgradeView currentView);

    void Close();
}

/// <inheritdoc cref="IUiCharUpgradeViewPresenter"/>
public sealed class UiCharUpgradeViewPresenter(
    ICharactersController characters, IUpgradeSequenceController upgrades, LessonSale sale, LessonCoins coins, ICurrencyController purse,
    ILocalizationProvider words, IBuildingsProvider buildings, IUiIndicatorService backlights, SignalBus signals, Log log)
    : IUiCharUpgradeViewPresenter
{
    private readonly Subject<Unit> _onUpdateItems = new();
    private readonly Subject<Unit> _onClose = new();
    private UiCharUpgradeView? _lastCurrentView;

    public Observable<Unit> OnUpdateItems => _onUpdateItems;
    public Observable<Unit> OnClose => _onClose;
    private CharacterView? Hero => characters.PlayerMain;

    public bool HasAttention() => sale.HasAttention();

    public void Open(UiCharUpgradeView currentView)
    {
        if (_lastCurrentView != currentView)
            SetUp(_lastCurrentView = currentView);
        MakeRows(currentView);
        Refresh();
        ShowWantedLesson(currentView);
        coins.Present(currentView);
    }

    public void Close()
    {
        _onClose.OnNext(Unit.Default);
        signals.Fire(new SignalShowInterstitial("ad_interstitial_ui_upgrade_close"));
    }

    private void SetUp(UiCharUpgradeView view)
    {
        coins.Initialize(view);
        purse.OnCurrencyChange.Where(_ => view.Object.IsActiveInScene).Subscribe(_ => Refresh()).TiedTo(view);
    }

    /// <summary>Lessons that are locked by a building come last.</summary>
    private void MakeRows(UiCharUpgradeView view)
    {
        view.collectionCharUpgradeItem.Clear();
        foreach (var lesson in (Hero?.CharacterData.UpgradeSequenceList ?? []).OrderBy(upgrades.IsLockedByBuildingLevelRequired))
        {
            var row = view.collectionCharUpgradeItem.AddItem();
            row.upgradeSequenceType = lesson.Type;
            row.icon.Picture = lesson.Icon;
            row.textCaption.Text = words.Get(lesson.GetCaptionTemplateLocalize);
            backlights.Register($"{lesson.Type}", row.backlight);
            row.buttonUpgrade.Clicked.Subscribe(_ => sale.Buy(row.upgradeSequenceType, row.price, Refresh)).TiedTo(row);
            row.buttonClaim.Clicked.Subscribe(_ => sale.Claim(row.upgradeSequenceType, Refresh)).TiedTo(row);
            row.uiTimerSpeedUp.buttonSpeedup.Clicked.Subscribe(_ => sale.OfferSpeedUp(row.upgradeSequenceType, Refresh)).TiedTo(row);
        }
    }

    /// <summary>
    /// Scrolls to the lesson that a goal asks for, to which the hand points. The lessons keep their order, so that the player finds each where it was.
    /// </summary>
    private static void ShowWantedLesson(UiCharUpgradeView view)
    {
        var wanted = view.collectionCharUpgradeItem.GetItems().FirstOrDefault(static row => row.backlight.IsShow());
        wanted?.Object.FindAbove<Scroll>()?.Reveal(wanted.Object.Require<Rect>());
    }

    private void Refresh()
    {
        if (Hero is not { } hero || _lastCurrentView is not { IsGone: false } view)
            return;
        foreach (var row in view.collectionCharUpgradeItem.GetItems())
            Refresh(hero, row);
        _onUpdateItems.OnNext(Unit.Default);
    }

    private void Refresh(CharacterView hero, UiCharUpgradeItemView row)
    {
        var (type, lessons) = (row.upgradeSequenceType, hero.CharacterData.UpgradeSequenceList);
        if (upgrades.GetUpgradeSequenceDtoByType(type, hero.UpgradeSequenceDtoList) is not { } lessonLevel)
        {
            log.Error($"[{nameof(UiCharUpgradeViewPresenter)}] error currentUpgradeSequenceDto is null for type = {type}; char id = {hero.CharacterDataId}; "
                + $"character.UpgradeSequenceDtoList count = {hero.UpgradeSequenceDtoList.Count}");
            return;
        }
        var lesson = upgrades.GetUpgradeSequence(lessons, type)!;
        bool isLocked = upgrades.IsLockedByBuildingLevelRequired(lesson);
        row.stateLockedRoot.IsActive = isLocked;
        row.stateRegularRoot.IsActive = !isLocked;
        if (isLocked)
        {
            row.textLocked.Text = words.Describe(new RequiredBuildingData(lesson.RequiredBuilding, lesson.RequiredBuildingLevel), buildings);
            return;
        }
        var next = upgrades.HasUpgradeSequenceItemByLevel(lessons, type, lessonLevel.Level)
            ? upgrades.GetUpgradeSequenceItemByLevel(lessons, type, lessonLevel.Level) : null;
        // While a paid lesson is running or unclaimed, its next level can't be bought.
        bool isPaid = !upgrades.HasCompleteTimer(hero, type);
        bool isLearning = upgrades.HasActiveTimer(hero, type, out _, out int seconds, out var end);
        bool isLockedByLevel = upgrades.IsLockedByPlayerLevel(lessons, lessonLevel);
        row.uiTimerSpeedUp.Object.IsActive = isLearning;
        row.stateClaim.IsActive = isPaid && !isLearning;
        row.maxLevel.IsActive = !isPaid && next is null;
        row.needLevel.IsActive = !isPaid && next is not null && isLockedByLevel;
        row.buttonUpgrade.Object.IsActive = !isPaid && next is not null && !isLockedByLevel;
        if (isLearning)
            row.uiTimerSpeedUp.StartTimer(end, seconds, Refresh);

        row.textLevelNumber.Text = $"{words.Get("general_lvl")} {lessonLevel.Level + 1}";
        float current = upgrades.GetValue(type, hero);
        row.textStatOld.Text = type.Format(current);
        row.statsRoot.IsActive = next is not null;
        if (next is null)
            return;
        // The preview keeps what gear adds to the current value, and counts what it adds to the gain.
        float gain = upgrades.GetApplyValue(type, lessonLevel.Level, hero.CharacterData) - upgrades.GetCurrentApplyValue(lessonLevel, hero.CharacterData);
        row.textStatNew.Text = type.Format(current + gain * hero.GetGearFactor(type));
        row.textNeedLevel.Text = string.Format(CultureInfo.CurrentUICulture, words.Get("lesson_from_level"), next.RequiredPlayerLevel);
        ShowPrice(row, next.Price);
    }

    private void ShowPrice(UiCharUpgradeItemView row, IReadOnlyList<CurrencyAmount> price)
    {
        if (row.price != price)
        {
            row.price = price;
            row.collectionCurrencyView.Show(price);
        }
        row.collectionCurrencyView.Tint(purse, row.colorEnough, row.colorNotEnough);
        row.buttonUpgrade.IsInteractable = purse.HasCurrency(price);
    }
}

/// <summary>The rows of all lessons, and an offer of coins for an advert or a ticket.</summary>
public sealed class UiCharUpgradeView : UiView
{
    public required UiCollection<UiCharUpgradeItemView> collectionCharUpgradeItem { get; init; }
    public required ButtonRewardSmart buttonReward { get; init; }
    public required Button buttonTickets { get; init; }
    public required UiCurrencyViewBase currencyView { get; init; }
    public required UiCurrencyViewBase currencyViewTickets { get; init; }
}

/// <summary>The row of one lesson: its effect, and the state or button that fits it.</summary>
public sealed class UiCharUpgradeItemView : UiView
{
    public EUpgradeSequenceType upgradeSequenceType;

    /// <summary>The price of the next level.</summary>
    public IReadOnlyList<CurrencyAmount> price = [];

    public required Image icon { get; init; }
    public required Label textCaption { get; init; }
    public required SceneObject stateRegularRoot { get; init; }

    /// <summary>Shown in place of the regular state while a building or its level is missing.</summary>
    public required SceneObject stateLockedRoot { get; init; }

    public required Label textLocked { get; init; }
    public required Label textLevelNumber { get; init; }
    public required Label textStatOld { get; init; }
    public required Label textStatNew { get; init; }

    /// <summary>The stat after the next level.</summary>
    public required SceneObject statsRoot { get; init; }

    public required Button buttonUpgrade { get; init; }

    /// <summary>Points at the lesson for which a goal asks, and glows while the player can buy it.</summary>
    public required UiTutorialBacklightIndicatorView backlight { get; init; }

    public required UiCollection<UiCurrencyView> collectionCurrencyView { get; init; }
    public required Colour colorEnough { get; init; }
    public required Colour colorNotEnough { get; init; }
    public required SceneObject needLevel { get; init; }
    public required Label textNeedLevel { get; init; }
    public required SceneObject maxLevel { get; init; }
    public required UiTimerSpeedUpItem uiTimerSpeedUp { get; init; }

    /// <summary>Shown when the lesson is finished and can be claimed.</summary>
    public required SceneObject stateClaim { get; init; }

    public required Button buttonClaim { get; init; }
}

/// <summary>The remaining time of a lesson, with a button to shorten it.</summary>
public sealed class UiTimerSpeedUpItem : UiTimerView
{
    public required Button buttonSpeedup { get; init; }
}
