/*
 * Keeps a list of militia yards on screen while a produce zone is active. The first level start
 * subscribes to the zones; activation calls Open, which rebuilds the list, and deactivation calls
 * Close. Describe writes what seldom changes, at opening and after a change of language, while
 * Tick has Write refresh counts, progress and buttons as long as the view is shown. An order only
 * raises the yard's QueueProduction; the training itself isn't done here.
 */
using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Lists the militia yards while the hero stands at one of them. A button orders another soldier.</summary>
public sealed class UiSquadSelectViewPresenter(
    IBuildingsProvider buildings, IProductionCharacterExecuteSystem training, GameConfig config) : UiPresenter<UiSquadSelectView>, ITickable
{
    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        // Only the first level start counts. FollowZones adds new subscriptions at each call, so a
        // second run would make one activation open the list twice.
        SignalBus.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => FollowZones()).TiedTo(Disposables);
        Localization.OnChangeLanguage.Subscribe(_ =>
        {
            foreach (var item in View.collectionCharacterSelectItems.GetItems())
                Describe(item);
        }).TiedTo(Disposables);
    }

    public void Tick()
    {
        if (!IsShow())
            return;
        foreach (var item in View.collectionCharacterSelectItems.GetItems())
            Write(item);
    }

    private void FollowZones()
    {
        // Follows the zones that exist at this moment. Whichever of them is activated, Open lists
        // all yards that have a character, not just the one at hand.
        foreach (var entity in buildings.GetProduceZones())
        {
            var zone = entity.ProduceZone.Data.TriggerZoneActivate;
            zone.OnActivate.Subscribe(_ => Open()).TiedTo(Disposables);
            zone.OnDeactivate.Subscribe(_ => Close()).TiedTo(Disposables);
        }
    }

    private void Open()
    {
        View.collectionCharacterSelectItems.Clear();
        foreach (var entity in buildings.GetProductionsCharacter())
        {
            var yard = entity.ProductionCharacter.Data;
            // Describe and Write rely on this check and on Production being set first: they use
            // both without testing for null.
            if (yard.Character is null)
                continue;
            var item = View.collectionCharacterSelectItems.AddItem();
            item.Production = yard;
            item.buttonSelect.Clicked.Subscribe(_ => Order(yard)).TiedTo(item);
            Describe(item);
            // Fills in the numbers before the view appears, instead of leaving them to the next
            // Tick.
            Write(item);
        }
        View.ShowAnimation(this);
    }

    /// <summary>Shows the trained kind, its price and the yard's level.</summary>
    private void Describe(UiCharacterSelectItem item)
    {
        var yard = item.Production!;
        var kind = config.GetCharacterDataById(yard.Character!)!;
        item.textCaption.Text = Translate(kind.GetCaptionTemplateLocalize);
        item.imageIconCharacter.Picture = kind.Icon;
        item.textLevel.Text = yard.Building.Level.ToString(CultureInfo.InvariantCulture);
        // Button and label exclude each other: a yard that trains by itself takes no orders and
        // shows textAuto.
        item.buttonSelect.Object.IsActive = !yard.IsAutoProduction;
        item.textAuto.Object.IsActive = yard.IsAutoProduction;
        if (kind.Price is { Currency: { } currency } price)
        {
            item.textPrice.Text = price.Amount.ToFormatNumber();
            item.imageCurrencyIcon.Picture = currency.icon;
        }
    }

    private void Close()
    {
        // A zone can be deactivated after the list has already gone; hiding is then skipped.
        if (IsShow())
            View.HideAnimation(this);
    }

    private void Order(SoldierProduction yard)
    {
        // The button's state dates from the last Write, so the question is asked again at the
        // moment of the click.
        if (training.CanOrder(yard))
            yard.QueueProduction++;
    }

    private void Write(UiCharacterSelectItem item)
    {
        var yard = item.Production!;
        // A single answer drives both, so the slider vanishes in the same step in which the button
        // goes dead.
        item.buttonSelect.IsInteractable = item.slider.Object.IsActive = training.CanOrder(yard);
        item.slider.Value = training.GetProgress(yard);
        // Orders count as soldiers at once: 3 standing and 2 queued with room for 6 show 5/6,
        // before either of the two is trained.
        var (count, max) = (training.CountOf(yard) + yard.QueueProduction, yard.GetMaxUnits);
        // Tick comes through here for each item, so unchanged numbers shouldn't cost a new string
        // and a new text layout.
        if (item.ShownCounts == (count, max))
            return;
        item.ShownCounts = (count, max);
        item.textCount.Text = $"{count}/{max}";
    }
}

public sealed class UiSquadSelectView : UiViewCanvasGroup
{
    public required UiCollection<UiCharacterSelectItem> collectionCharacterSelectItems { get; init; }
}

/// <summary>One militia yard in the list.</summary>
public sealed class UiCharacterSelectItem : UiView
{
    public required Label textCaption { get; init; }

    /// <summary>The picture of the trained kind.</summary>
    public required Image imageIconCharacter { get; init; }

    /// <summary>The level of the yard.</summary>
    public required Label textLevel { get; init; }

    /// <summary>Takes the place of <see cref="buttonSelect"/> while the yard trains without orders.</summary>
    public required Label textAuto { get; init; }

    public required Label textPrice { get; init; }
    public required Label textCount { get; init; }
    public required Image imageCurrencyIcon { get; init; }
    public required Button buttonSelect { get; init; }

    /// <summary>The progress of the soldier in training; hidden while no other one can be ordered.</summary>
    public required Slider slider { get; init; }

    /// <summary>
    /// Set by Open right after the item is added; null until then.
    /// </summary>
    public OcProductionCharacter? Production { get; set; }

    /// <summary>The numbers that the text shows. It is written only when they change.</summary>
    public (int Count, int Max) ShownCounts { get; set; }
}
