using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Battle.Indicators;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Castle;
using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression;
using Keepshore.Game.Shell.Analytics;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Battle.Map;

/// <summary>
/// The map with everything the player needs for his decision: the rewards of the next island, the strength of his army, and the button to sail.
/// </summary>
public interface IUiBattleActivateMapViewPresenter
{
    /// <summary>Emits when the player sails to an island.</summary>
    Observable<Unit> OnBattleActivateMap { get; }

    Observable<IUiPresenter> OnShow { get; }

    Observable<IUiPresenter> OnHide { get; }

    /// <summary>
    /// Shows after a victory how the next island opens. Then the player may sail on, unless he has reached a new level, which is shown at home. After a
    /// defeat he returns home at once.
    /// </summary>
    /// <param name="complete">Called to return home without an offer to sail on.</param>
    void ShowMapExpandBorder(int levelIndex, bool isWin, Action? complete);
}

/// <inheritdoc cref="IUiBattleActivateMapViewPresenter"/>
public sealed class UiBattleActivateMapViewPresenter(
    UiMap2DViewPresenter map, ArmyTransfer army, GameConfig config, ISceneController scenes, Levels levels, ICastleLevelUpController castle,
    IUiCharactersIndicatorViewPresenter indicators, IInputProvider input, IBuildingsProvider buildings, IUpgradeProvider upgrades,
    IInventoryItemsProvider inventory, IFeatureUnlockController features)
    : UiPresenter<UiBattleActivateMapView>, IUiBattleActivateMapViewPresenter
{
    /// <summary>Minimum share of the required power at which the army is shown as a risk rather than as too weak.</summary>
    private const float MinRiskyShare = .85f;

    private readonly Subject<Unit> _onBattleActivateMap = new();

    public Observable<Unit> OnBattleActivateMap => _onBattleActivateMap;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        View.buttonBattleActivateMap.Clicked.Merge(map.OnBattleActivateMap).Where(_ => View.buttonsGroup.IsActive).Subscribe(_ => Attack()).TiedTo(Disposables);
        View.buttonClose.Clicked.Merge(View.homeBtn.Clicked).Subscribe(_ => Close()).TiedTo(Disposables);
        View.Back = () =>
        {
            if (View.buttonsGroup.IsActive)
                Close();
        };
        // If the island cannot be loaded, the player can choose again.
        levels.Failed.Where(_ => View.IsShow()).Subscribe(_ => ShowMap()).TiedTo(Disposables);
    }

    public void Open()
    {
        indicators.Hide();
        if (!config.gameMapEnable)
        {
            Attack();
            return;
        }
        input.ShowInput(false);
        ShowMap();
    }

    public void ShowMapExpandBorder(int levelIndex, bool isWin, Action? complete)
    {
        indicators.Hide();
        if (!config.gameMapEnable || !isWin)
        {
            complete?.Invoke();
            return;
        }
        map.Open(levelIndex);
        map.ShowMapExpandBorder(levelIndex, config.mapAutoClose || castle.HasLevelUp() ? complete : OfferNextIsland);
    }

    private void ShowMap()
    {
        map.Open(scenes.CurrentLevelIndex);
        ShowControls();
    }

    private void OfferNextIsland()
    {
        map.SetCastleAttackState(scenes.CurrentLevelIndex, show: true);
        ShowControls();
    }

    private void ShowControls()
    {
        View.buttonsGroup.IsActive = true;
        View.homeBtn.Object.IsActive = scenes.IsTravelLevel;
        DescribeIsland();
        View.ShowAnimation(this);
        View.Object.SiblingIndex = int.MaxValue;
    }

    private void DescribeIsland()
    {
        int index = scenes.CurrentLevelIndex;
        View.textCaption.Text = Translate("ui_battle_lvl_caption", index + 1);
        foreach (var (i, list) in View.rewards.Index())
        {
            list.Clear();
            foreach (var reward in config.GetIslandsTableData().GetRewardByStarsCount(index, i + 1))
            {
                var amount = list.AddItem();
                amount.icon.Picture = reward.Currency!.icon;
                amount.textAmount.Text = reward.Amount.ToFormatNumber();
            }
        }
        int needed = config.GetIslandsTableData().GetSchemeByIndex(index)?.ArmyPower ?? 0, power = army.GetPower();
        View.rootPower.IsActive = needed > 0;
        // Full numbers: shortened, two different values could look the same.
        View.textPower.Text = $"{power:N0} / {needed:N0}";
        float share = needed > 0 ? (float)power / needed : 1;
        View.sliderPower.Value = share;
        View.textAdvice.Text = Advise(share);
        (View.homeBtn.IsMain, View.buttonBattleActivateMap.IsMain) = (share < MinRiskyShare, share >= MinRiskyShare);
        View.imagePower.Picture = share >= 1 ? View.match : share >= MinRiskyShare ? View.risk : View.tooWeak;
    }

    /// <summary>Returns what the player can do to win more likely; empty if he is ready.</summary>
    /// <param name="share">The power of his army, as a share of the required one.</param>
    private string Advise(float share)
    {
        if (HasBetterWeapon())
            return Translate("map_weapon");
        if (share >= 1)
            return "";
        return FindObstacle() is { } required
            ? Translate("map_helps", Localization.GetName(required, buildings)) : Translate(share >= MinRiskyShare ? "map_risk" : "map_too_weak");
    }

    /// <summary>Whether the player has a stronger weapon than the one that his hero carries.</summary>
    private bool HasBetterWeapon() => features.IsFeatureActive(EFeatureUnlockType.Equipment) && inventory.GetBetterItem("Weapon") is not null;

    /// <summary>
    /// Returns what all barracks wait for, such as a level of the castle; null if one of them can be upgraded, if all have their highest level, or if the
    /// player can't get that level yet either.
    /// </summary>
    private RequiredBuildingData? FindObstacle()
    {
        RequiredBuildingData? obstacle = null;
        foreach (var barracks in buildings.GetProductionsAdvanceCharacter())
        {
            if (barracks.HasHireRecruits || barracks.Building.Level == 0 || !upgrades.HasNextLevel(barracks))
                continue;
            if (upgrades.CheckRequiredBuildings(barracks, out var required))
                return null;
            obstacle ??= required;
        }
        bool isLocked = obstacle is not null && buildings.GetBuildingViewById(obstacle.BuildingId)?.Entity is { HasUpgradeTrigger: true } entity
            && !upgrades.CanUpgrade(entity, out _);
        return isLocked ? null : obstacle;
    }

    private void Attack()
    {
        View.buttonsGroup.IsActive = false;
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_attack_map"));
        _onBattleActivateMap.OnNext(Unit.Default);
        if (!scenes.IsTravelLevel)
        {
            AnalyticEvents.MapClickAttack(scenes.LastLevelIndex, scenes.GetLastLevelName);
            army.Embark();
        }
        scenes.LoadTravelLevel(scenes.CurrentLevelIndex);
    }

    private void Close()
    {
        if (scenes.IsTravelLevel)
        {
            AnalyticEvents.MapClickHome(scenes.LastLevelIndex, scenes.GetLastLevelName);
            View.buttonsGroup.IsActive = false;
            scenes.LoadGameLevel();
            return;
        }
        input.ShowInput(true);
        map.Close();
        Hide();
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_map_close"));
        indicators.Show();
    }
}

public sealed class UiBattleActivateMapView : UiViewCanvasGroup
{
    public required Label textCaption { get; init; }

    /// <summary>Rewards for one, two and three stars.</summary>
    public required IReadOnlyList<UiCollection<UiCurrencyViewBase>> rewards { get; init; }

    /// <summary>Holds the comparison of the army's power with the required one.</summary>
    public required SceneObject rootPower { get; init; }

    public required Label textPower { get; init; }

    /// <summary>What the player can do about a strength that isn't enough.</summary>
    public required Label textAdvice { get; init; }

    public required Slider sliderPower { get; init; }

    /// <summary>The fill of the slider, which shows one of the three pictures below.</summary>
    public required Image imagePower { get; init; }

    public required Picture match { get; init; }
    public required Picture risk { get; init; }
    public required Picture tooWeak { get; init; }
    public required Button buttonBattleActivateMap { get; init; }
    public required Button buttonClose { get; init; }
    public required Button homeBtn { get; init; }

    /// <summary>Holds all controls of the map.</summary>
    public required SceneObject buttonsGroup { get; init; }
}
