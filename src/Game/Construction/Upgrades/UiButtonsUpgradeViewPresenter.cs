using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Construction.Upgrades;

/// <summary>The small upgrade window, with little more than its buttons, for buildings other than barracks.</summary>
public interface IUiButtonsUpgradeViewPresenter : IUpgradeWindow;

/// <inheritdoc cref="IUiButtonsUpgradeViewPresenter"/>
public sealed class UiButtonsUpgradeViewPresenter(ICurrencyController purse, IUpgradeProvider upgrades, IBuildingsProvider buildings, Claims claims,
    GameConfig config)
    : UpgradeWindowPresenter<UiButtonsUpgradeView>(purse, upgrades, buildings, claims), IUiButtonsUpgradeViewPresenter
{
    private const string AdPlacement = "ad_rewarded_upgrade_building_level";

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.buttonUpgradeFree.SetAdPlacement(AdPlacement);
        View.buttonUpgradeFree.Activated.Subscribe(_ => Claims.ForAdvert(AdPlacement, LevelUp)).TiedTo(Disposables);
    }

    protected override void ShowLevel(GameEntity entity)
    {
        int level = entity.Building.Level;
        var units = entity.HasProductionCharacter ? entity.ProductionCharacter.Data.MaxUnits : null;
        View.statCaption.Text = Translate(entity.HasRwCard ? "general_brings" : units is null ? "general_level" : "general_max_units");
        Write(View.statCurrent, View.goodCurrent, level);
        Write(View.statNext, View.goodNext, level + 1);

        void Write(Label number, Image good, int at)
        {
            good.Object.IsActive = entity.HasRwCard;
            if (entity.HasRwCard)
                good.Picture = config.CurrencyData[entity.RwCard.Data.GetRewardTypeByLevel(at)].icon;
            number.Text = entity.HasRwCard ? "" : (units?.AtLevel(at) ?? at).ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>The next level is free for an advert. A player with tickets may have one too, but isn't expected to look for it.</summary>
    protected override void OfferGift(GameEntity entity, bool canUpgrade, bool isOpening)
    {
        View.buttonUpgradeFree.Button.IsInteractable = canUpgrade;
        if (isOpening && !Claims.HasTickets)
            Claims.ReportOpened(AdPlacement);
    }
}

/// <summary>Also shows the number, or the good, that the next level changes.</summary>
public sealed class UiButtonsUpgradeView : UpgradeWindowView
{
    public required Label statCaption { get; init; }
    public required Label statCurrent { get; init; }
    public required Label statNext { get; init; }
    public required Image goodCurrent { get; init; }
    public required Image goodNext { get; init; }
}
