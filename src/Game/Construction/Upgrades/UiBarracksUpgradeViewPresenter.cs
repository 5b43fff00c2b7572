using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Construction.Upgrades;

/// <summary>The window of a squad's building: the squad itself, its stars and its power, and the next level.</summary>
public interface IUiBarracksUpgradeViewPresenter : IUpgradeWindow;

/// <inheritdoc cref="IUiBarracksUpgradeViewPresenter"/>
public sealed class UiBarracksUpgradeViewPresenter(
    ICurrencyController purse, IUpgradeProvider upgrades, Claims claims, BarracksGift gift, SquadSummary summary, GameConfig config,
    IBuildingsProvider buildings, IBuildingsController town)
    : UpgradeWindowPresenter<UiBarracksUpgradeView>(purse, upgrades, buildings, claims), IUiBarracksUpgradeViewPresenter
{
    private IDisposable? _hold;

    protected override bool ShowsHighestLevel => true;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close, View.buttonClose, View.buttonCloseBack);
        View.OnHide.Subscribe(_ => End()).TiedTo(Disposables);
        gift.Initialize(View, LevelUp, refresh: () => Open(Entity!, hasUpgradeBeforeOpen: false));
    }

    protected override void ShowLevel(GameEntity entity)
    {
        if (entity.ProductionAdvancedCharacter.Data.GetCurrentProductionAdvancedCharacterData is not { } squad
            || config.GetCharacterDataById(squad.Character) is not { } kind)
            return;
        // New buildings wait until the window has closed, so that the camera can show them.
        _hold ??= town.HoldUnlocks();
        var building = entity.Building;
        View.textCaption.Text = Translate(kind.GetCaptionTemplateLocalize);
        bool isHighest = !building.UpgradeData!.HasDataForLevel(building.Level, out _);
        View.maxRankRoot.IsActive = isHighest;
        View.nextKind.IsActive = !isHighest && entity.ProductionAdvancedCharacter.Data.IsNextLevelBetter;
        // Despite its name, it shows an unmet requirement, not the highest level.
        View.maxLevelObject.IsActive &= !isHighest;
        var next = isHighest ? null : entity.ProductionAdvancedCharacter.Data.GetSquad(building.Level + 1);
        summary.Show(squad, PowerOf(squad), next is null ? null : PowerOf(next), isUpgraded: HasUpgrade);
    }

    private float PowerOf(ProductionAdvanceCharacterData squad) => squad.MaxUnits * (config.GetCharacterDataById(squad.Character)?.SquadPower ?? 0);

    protected override void OfferGift(GameEntity entity, bool canUpgrade, bool isOpening) => gift.Offer(entity, canUpgrade, isOpening);

    private void End()
    {
        summary.Clear();
        _hold?.Dispose();
        _hold = null;
    }
}

public sealed class UiBarracksUpgradeView : UpgradeWindowView
{
    /// <summary>The kind of its soldiers.</summary>
    public required Label textCaption { get; init; }

    /// <summary>Replaces <see cref="UpgradeWindowView.buttonUpgradeFree"/> if the player has a ticket.</summary>
    public required Button buttonTickets { get; init; }

    /// <summary>What <see cref="UpgradeWindowView.buttonUpgradeFree"/> gives.</summary>
    public required UiCurrencyViewBase gift { get; init; }

    /// <summary>What <see cref="buttonTickets"/> gives.</summary>
    public required UiCurrencyViewBase ticketGift { get; init; }

    public required Button buttonClose { get; init; }
    public required Button buttonCloseBack { get; init; }

    /// <summary>The stars from left to right.</summary>
    public required IReadOnlyList<SceneObject> stars { get; init; }

    public required Label textSquadPower { get; init; }

    public required LivePicture squadPicture { get; init; }

    /// <summary>Shown when the next level brings better soldiers, not only more.</summary>
    public required SceneObject nextKind { get; init; }

    /// <summary>Shown instead of the upgrade when there is no higher level.</summary>
    public required SceneObject maxRankRoot { get; init; }
}
