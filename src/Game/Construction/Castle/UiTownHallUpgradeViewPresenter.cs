using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Construction.Castle;

/// <summary>Lists the buildings that the player pays for, whether built, available or locked, and sells the next level of the town hall.</summary>
public sealed class UiTownHallUpgradeViewPresenter(
    IBuildingsProvider buildings, IUpgradeProvider upgrades, IUpgradeTriggerZoneAddedReactiveSystem zones, BuildingNeeds needs,
    ICurrencyController purse)
    : UiPresenter<UiTownHallUpgradeView>
{
    /// <summary>The remaining price: the player may have paid a part of it in the town hall's zone.</summary>
    private IReadOnlyList<CurrencyAmount> _price = [];

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.buttonUpgrade.Clicked.Subscribe(_ => Upgrade()).TiedTo(Disposables);
        purse.OnCurrencyChange.Where(_ => IsShow()).Subscribe(_ => View.buttonUpgrade.IsInteractable = purse.HasCurrency(_price)).TiedTo(Disposables);
        SignalBus.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => FollowZone()).TiedTo(Disposables);
    }

    public void Open()
    {
        if (buildings.GetTownHall() is not { } hall)
            return;
        View.collectionItems.Clear();
        var others = new List<BuildingView>();
        foreach (var entity in buildings.GetBuildTriggerEntities())
        {
            if (entity.Building is { IsEnemy: false } building && building != hall)
                others.Add(building);
        }
        foreach (var building in others.OrderBy(StateOf).ThenBy(static building => building.Object.Name, StringComparer.Ordinal))
            Fill(View.collectionItems.AddItem(), building);
        ShowNextLevel(hall);
        View.OpenInFront(this);
    }

    private void FollowZone()
    {
        if (buildings.GetTownHallEntity()?.TownHall.Data.ActivateTriggerZone is not { } zone)
            return;
        zone.OnActivate.Subscribe(_ => Open()).TiedTo(Disposables);
        zone.OnDeactivate.Subscribe(_ => Close()).TiedTo(Disposables);
    }

    private void Fill(UiTownHallUpgradeItem item, BuildingView building)
    {
        var state = StateOf(building);
        item.icon.Picture = building.BuildingData.IconAt(building.Level);
        item.icon.IsGrey = state == TownItemState.Locked;
        item.caption.Text = building.GetCaptionLocalize();
        item.level.Text = building.Level > 0 ? string.Create(CultureInfo.InvariantCulture, $"{Translate("general_lvl")} {building.Level}") : "";
        item.ready.IsActive = state == TownItemState.Ready;
        item.locked.IsActive = state == TownItemState.Locked;
        (item.need.Text, var price) = needs.Describe(building);
        item.collectionPrices.Show(price);
    }

    private void ShowNextLevel(BuildingView hall)
    {
        bool canUpgrade = CanUpgrade(hall);
        _price = canUpgrade ? needs.GetUpgradePrice(hall) : [];
        View.maxLevelObject.IsActive = !canUpgrade;
        View.buttonUpgrade.Object.IsActive = canUpgrade;
        View.textGain.Text = canUpgrade && hall.HasOverrideDescription(hall.Level + 1, out string gain) ? gain : "";
        if (!canUpgrade)
        {
            View.locked.IsActive = !hall.HasUpgradeProcess && !upgrades.CheckRequiredBuildings(hall.Entity, out _);
            int level = View.locked.IsActive ? hall.Level + 1 : hall.Level;
            View.textNeeded.Text = $"{Name(level, level)}\n{needs.Describe(hall).Words}";
            return;
        }
        // The next level may have a name of its own, which is what the player buys.
        View.textNextLevel.Text = Name(hall.Level + 1, hall.Level).Becoming($"{hall.Level + 1}");
        View.collectionPrices.Show(_price);
        View.buttonUpgrade.IsInteractable = purse.HasCurrency(_price);

        string Name(int named, int level)
            => string.Create(CultureInfo.InvariantCulture, $"{hall.GetCaptionLocalize(named)} {Translate("general_lvl")} {level}");
    }

    private void Upgrade()
    {
        // The purse, the town or the price may have changed since the window opened.
        if (buildings.GetTownHall() is not { } hall || !CanUpgrade(hall) || !purse.HasCurrency(needs.GetUpgradePrice(hall)))
            return;
        // What was paid in the zone is given back, because the whole price is paid here.
        zones.Refund(hall.Entity);
        purse.SpendCurrencies(hall.UpgradeData!.GetDataForLevel(hall.Level).UpgradePrices);
        // The window closes so that the camera can show the upgrade.
        Close();
        SignalBus.Fire(new SignalStartBuildingUpgrade(hall.Entity));
    }

    /// <summary>A level that is under construction is paid for already, and the next one comes after it.</summary>
    private bool CanUpgrade(BuildingView hall) => !hall.HasUpgradeProcess && upgrades.CanUpgrade(hall.Entity, out _);

    private void Close()
    {
        if (IsShow())
            View.HideAnimation(this);
    }

    private static TownItemState StateOf(BuildingView building)
        => building.Level > 0 ? TownItemState.Built : building.Entity.BuildTrigger.Data.BuildTriggerZone.Object.IsActiveInScene
            ? TownItemState.Ready : TownItemState.Locked;

    /// <summary>The window lists the buildings in this order.</summary>
    private enum TownItemState
    {
        Built,
        Ready,
        Locked,
    }
}

public sealed class UiTownHallUpgradeView : UiWindowView
{
    public required Button buttonUpgrade { get; init; }
    public required Label textNextLevel { get; init; }

    /// <summary>What the next level brings.</summary>
    public required Label textGain { get; init; }

    public required UiCollection<UiCurrencyView> collectionPrices { get; init; }

    /// <summary>Shown instead of the button if the next level cannot be bought.</summary>
    public required SceneObject maxLevelObject { get; init; }

    /// <summary>The lock beside an unmet requirement.</summary>
    public required SceneObject locked { get; init; }

    /// <summary>The unmet requirement of the town hall, or a note that it is under construction or has its highest level.</summary>
    public required Label textNeeded { get; init; }

    public required UiCollection<UiTownHallUpgradeItem> collectionItems { get; init; }
}

/// <summary>One building of the town.</summary>
public sealed class UiTownHallUpgradeItem : UiView
{
    public required Image icon { get; init; }
    public required Label caption { get; init; }
    public required Label level { get; init; }

    /// <summary>What the building waits for, or a note that it has its highest level. Empty if only the price is missing.</summary>
    public required Label need { get; init; }

    public required UiCollection<UiCurrencyView> collectionPrices { get; init; }

    /// <summary>Visible while the building waits for its payment.</summary>
    public required SceneObject ready { get; init; }

    public required SceneObject locked { get; init; }
}
