/*
 * Runs the window in which militia yards move on to their next kind of soldier. The upgrade
 * building's zone opens and closes it, and Open builds one item per yard. SetItemValues derives an
 * item's changing contents from the yard and the purse, so it is simply called again after a
 * change of currency or a purchase. Upgrade hands the price to the claims, with one callback that
 * upgrades the yard and another that replaces its soldiers and refreshes the item.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Sells better kinds of soldiers to the militia yards, and compares the present kind with the next one.</summary>
public sealed class UiUnitUpgradeViewPresenter(
    IBuildingsProvider buildings, IProductionCharacterExecuteSystem training, IUpgradeSequenceController upgrades, ICurrencyController purse, Claims claims,
    GameConfig config, Log log) : UiPresenter<UiUnitUpgradeView>
{
    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        // Changes are ignored while the window is hidden, since Open works out all values afresh
        // anyway.
        purse.OnCurrencyChange.Where(_ => IsShow()).Subscribe(_ => Reopen()).TiedTo(Disposables);
        // Taken once, because each run of FollowZone would add another pair of subscriptions to
        // the same zone.
        SignalBus.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => FollowZone()).TiedTo(Disposables);
    }

    public void Open()
    {
        View.collectionUnitUpgrade.Clear();
        // Without an upgrade building the loop has nothing to do, and the window opens with an
        // empty list.
        foreach (var yard in buildings.GetUnitUpgradeEntity()?.UnitUpgrade.Data.OcProductionCharacters ?? [])
        {
            if (yard.Character is null)
                continue;
            var item = View.collectionUnitUpgrade.AddItem();
            item.OcProductionCharacter = yard;
            // The caption comes from the yard's first kind and is written only here, so it stays
            // the same through all upgrades, while icon and stats follow the present kind.
            item.textCaption.Text = Translate(KindOf(yard.Characters[0]).GetCaptionTemplateLocalize);
            item.buttonUpgrade.Clicked.Subscribe(_ => Upgrade(item)).TiedTo(item);
            SetItemValues(item);
        }
        View.OpenInFront(this);
    }

    /// <summary>
    /// Rewrites the items in place. Calling Open instead would rebuild the list and bring the
    /// window to the front at each change of the purse.
    /// </summary>
    private void Reopen()
    {
        foreach (var item in View.collectionUnitUpgrade.GetItems())
            SetItemValues(item);
    }

    private void FollowZone()
    {
        // With no such building, or no zone at it, nothing is followed, and the window opens only
        // when other code calls Open.
        if (buildings.GetUnitUpgradeEntity()?.UnitUpgrade.Data.ActivateTriggerZone is not { } zone)
            return;
        zone.OnActivate.Subscribe(_ => Open()).TiedTo(Disposables);
        zone.OnDeactivate.Subscribe(_ => Close()).TiedTo(Disposables);
    }

    private void SetItemValues(UiUnitUpgradeItemView item)
    {
        var yard = item.OcProductionCharacter!;
        var kind = KindOf(yard.Kind);
        // The first kind needs no upgrade: four kinds make three steps.
        int steps = yard.Characters.Count - 1;
        item.icon.Picture = kind.Icon;
        // With three steps, level 0 shows 1/3 and level 2 shows 3/3. At the best kind, level 3,
        // the minimum keeps it at 3/3 instead of 4/3.
        item.textLevelNumber.Text = $"{Translate("drill_step")} {Math.Min(yard.UpgradeUnitsLevel + 1, steps)}/{steps}";
        item.maxLevel.IsActive = yard.NextCharacter is null;
        item.statsRoot.IsActive = item.buttonUpgrade.Object.IsActive = yard.NextCharacter is not null;
        // The rest needs a next kind to compare with, and KindOf can't be asked for one that is
        // null.
        if (yard.NextCharacter is null)
            return;
        var next = KindOf(yard.NextCharacter);
        Compare(EUpgradeSequenceType.Health, item.textStatOld, item.textStatNew);
        Compare(EUpgradeSequenceType.Damage, item.textStatOldSecond, item.textStatNewSecond);
        // Off by default, so that the button stays dead if the price below turns out to be
        // invalid.
        item.buttonUpgrade.IsInteractable = false;
        // The price is kept with the present kind, not with the one being bought; Upgrade reads it
        // from the same place.
        if (kind.PriceUpgrade is { IsValid: true } price)
        {
            item.currencyView.icon.Picture = price.Currency!.icon;
            item.currencyView.textAmount.Text = price.Amount.ToFormatNumber();
            item.buttonUpgrade.IsInteractable = purse.HasCurrency(price);
        }
        else
        {
            log.Error($"price upgrade is not valid {kind.Id}");
        }

        // Writes the present and the next value of one stat. It uses next, so it can only be
        // called after that has been assigned.
        void Compare(EUpgradeSequenceType stat, Label old, Label better)
            => (old.Text, better.Text) = (kind.GetValueFormat(stat), next.GetValueFormat(stat));
    }

    private void Upgrade(UiUnitUpgradeItemView item)
    {
        var yard = item.OcProductionCharacter!;
        // Checked anew at the click, because the yard may have changed since the item was written.
        if (yard.NextCharacter is null || KindOf(yard.Kind).PriceUpgrade is not { IsValid: true } price)
            return;
        // Replacing and refreshing both work from the yard's state, so they belong after
        // UpgradeUnits; done earlier, the item would still show the old kind and its price.
        claims.ForPrice(price, () => upgrades.UpgradeUnits(yard), () =>
        {
            training.Replace(yard);
            SetItemValues(item);
        });
    }

    /// <summary>
    /// The id must be known to the config. For an unknown one this returns null despite its type,
    /// and the caller fails at the first member it reads.
    /// </summary>
    private CharacterData KindOf(string id) => config.GetCharacterDataById(id)!;

    private void Close()
    {
        // The zone may be left when the window is already closed.
        if (IsShow())
            View.HideAnimation(this);
    }
}

public sealed class UiUnitUpgradeView : UiWindowView
{
    public required UiCollection<UiUnitUpgradeItemView> collectionUnitUpgrade { get; init; }
}

/// <summary>One militia yard: health and damage of its soldiers now and after the next upgrade.</summary>
public sealed class UiUnitUpgradeItemView : UiView
{
    public required Image icon { get; init; }
    public required Label textCaption { get; init; }

    /// <summary>Which of the upgrades is the next one; at the best kind, the last.</summary>
    public required Label textLevelNumber { get; init; }

    /// <summary>Health now and later.</summary>
    public required Label textStatOld { get; init; }

    /// <inheritdoc cref="textStatOld"/>
    public required Label textStatNew { get; init; }

    /// <summary>Damage now and later.</summary>
    public required Label textStatOldSecond { get; init; }

    /// <inheritdoc cref="textStatOldSecond"/>
    public required Label textStatNewSecond { get; init; }

    /// <summary>Both stats; hidden at the best kind.</summary>
    public required SceneObject statsRoot { get; init; }

    /// <summary>Shown in place of the button at the best kind.</summary>
    public required SceneObject maxLevel { get; init; }

    /// <summary>
    /// Can be pressed only while the purse covers the price; each change of currency in the open
    /// window decides this again.
    /// </summary>
    public required Button buttonUpgrade { get; init; }
    public required UiCurrencyViewBase currencyView { get; init; }
    /// <summary>
    /// Set by Open before the first SetItemValues. The click handler reads the yard from here, so
    /// it must not be cleared while the item is listed.
    /// </summary>
    public OcProductionCharacter? OcProductionCharacter { get; set; }
}
