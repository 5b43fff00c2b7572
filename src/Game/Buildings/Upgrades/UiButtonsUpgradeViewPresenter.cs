using System.Globalization;
using Keepshore.Engine.Canvases;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>The small window of a building that is not paid in its zone.</summary>
public interface IUiButtonsUpgradeViewPresenter : IUpgradeWindow;

/// <inheritdoc cref="IUiButtonsUpgradeViewPresenter"/>
public sealed class UiButtonsUpgradeViewPresenter(ICurrencyController purse, IUpgradeProvider upgrades, Claims claims)
    : UpgradeWindowPresenter<UiButtonsUpgradeView>(purse, upgrades, claims), IUiButtonsUpgradeViewPresenter
{
    protected override string AdPlacement => "ad_rewarded_upgrade_building_level";

    protected override void ShowLevel(GameEntity entity)
    {
        int level = entity.BuildingView.BuildingView.Level;
        var (caption, now, next) = entity.HasProductionCharacter
            ? ("general_max_units", entity.ProductionCharacter.Data.GetMaxUnits, entity.ProductionCharacter.Data.GetMaxUnitsNext)
            : ("general_level", level, level + 1);
        (View.statCaption.Text, View.statCurrent.Text, View.statNext.Text) = (Translate(caption), Number(now), Number(next));
    }

    protected override string Describe(RequiredBuildingData required) => Number(required.Level);

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>Shows what a next level changes, too.</summary>
public sealed class UiButtonsUpgradeView : UpgradeWindowView
{
    public required Label statCaption { get; init; }

    public required Label statCurrent { get; init; }

    public required Label statNext { get; init; }
}
