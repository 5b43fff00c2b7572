using System.Globalization;
using Keepshore.Game.Buildings.Presentations;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>The small upgrade window, with little more than its buttons, for buildings other than barracks.</summary>
public interface IUiButtonsUpgradeViewPresenter : IUpgradeWindow;

/// <inheritdoc cref="IUiButtonsUpgradeViewPresenter"/>
public sealed class UiButtonsUpgradeViewPresenter(
    ICurrencyController purse, IUpgradeProvider upgrades, IBuildingsProvider buildings, Claims claims, UpgradeGift gift, BuildingComparison comparison)
    : UpgradeWindowPresenter<UiButtonsUpgradeView>(purse, upgrades, buildings, claims, gift), IUiButtonsUpgradeViewPresenter
{
    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
    }

    protected override void ShowLevel(GameEntity entity)
    {
        var building = entity.Building;
        var (caption, now, next) = comparison.Compare(building, building.Level + 1)
            .Append(new BuildingChange("general_level", Number(building.Level), Number(building.Level + 1))).First();
        View.statCaption.Text = Translate(caption);
        View.statCurrent.Text = now;
        View.rootCurrent.IsActive = now.Length > 0;
        View.statNext.Text = next;
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>Also shows one value that the next level changes.</summary>
public sealed class UiButtonsUpgradeView : UpgradeWindowView
{
    public required Label statCaption { get; init; }
    public required Label statCurrent { get; init; }

    /// <summary>The current value and the arrow behind it, which a first gain doesn't have.</summary>
    public required SceneObject rootCurrent { get; init; }

    public required Label statNext { get; init; }
}
