using Keepshore.Engine.Solids;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>The mark painted on the ground of a zone.</summary>
public class CanvasTriggerZone : Component
{
    private const float AsleepAlpha = .4f;

    private MarkState _state;

    /// <summary>Fills from the lower edge, for example with the paid part of a price or the goods in a pile.</summary>
    public Image? imageProgress { get; init; }

    /// <summary>Fills while the hero stands there, before the zone is activated.</summary>
    public Image? imagePause { get; init; }

    /// <summary>The bright edge of a mark that serves the hero.</summary>
    public SceneObject? Light { get; init; }

    /// <summary>Tells a hero whom the mark doesn't serve any more what to do.</summary>
    public SceneObject? Advice { get; set; }

    /// <summary>Tells a hero who has brought enough to come again with more.</summary>
    public SceneObject? Enough { get; set; }

    /// <summary>Tells a hero whom the mark serves to stay, and whether he has to: some marks do their work only while he stands there.</summary>
    public (SceneObject Note, Func<bool> IsNeeded)? Stay { get; set; }

    /// <summary>The canvas on the ground.</summary>
    public Canvas? Mark => field ??= Object.Find<Canvas>(alsoInactive: true);

    /// <summary>Whether the hero is told to come again.</summary>
    protected virtual bool ShouldAdvise => true;

    /// <summary>Shows whether the mark serves the hero. Called in each step while he is there.</summary>
    internal virtual void Show(MarkState state)
    {
        if (Stay is var (note, isNeeded))
            note.IsActive = state == MarkState.Serves && isNeeded();
        Advice?.IsActive = state == MarkState.Asleep && ShouldAdvise;
        if (state == _state)
            return;
        _state = state;
        Light?.IsActive = state == MarkState.Serves;
        Enough?.IsActive = state == MarkState.Done;
        Mark?.Object.Get<Group>()?.Alpha = state is MarkState.Asleep or MarkState.Done ? AsleepAlpha : 1;
    }

    public void SetProgress(float progress) => imageProgress?.FillAmount = progress;

    /// <param name="seconds">Seconds for which the hero has been standing there.</param>
    /// <param name="delay">Seconds until the zone is activated.</param>
    public void ShowPause(float seconds, float delay) => imagePause?.FillAmount = seconds / delay;
}

/// <summary>
/// The mark of a zone with a price, which the hero pays there or in the window that the zone opens. What is left to pay lies on the ground, or stands on
/// a plate beside the hero while he rests on the mark.
/// </summary>
public sealed class CanvasBuild(UiCollection<UiCurrencyView> onGround, UiCollection<UiCurrencyView> onPlate) : CanvasTriggerZone
{
    private PriceDetail _detail;

    public ZoneHelp? Help { get; init; }

    /// <summary>Whether the player has less than an amount of a currency, given by its id.</summary>
    public Func<string, long, bool> Lacks { get; set; } = static (_, _) => false;

    /// <summary>Colour of the amounts that he lacks.</summary>
    public required Colour MissingColour { get; init; }

    protected override bool ShouldAdvise => CanPay;

    /// <summary>Under the price, what it brings.</summary>
    public required Label Gain { get; init; }

    /// <summary>The amounts that are left to pay, as they lie on the ground.</summary>
    public IReadOnlyList<UiCurrencyView> Prices => onGround.GetItems();

    /// <summary>
    /// Whether something is left to pay, and the player has all of it. Otherwise he isn't asked for it: he may need what he has for his goal.
    /// </summary>
    internal bool CanPay
    {
        get
        {
            long left = 0;
            for (int i = 0; i < Prices.Count; i++)
            {
                if (Lacks(Prices[i].CurrencyId, Prices[i].Amount))
                    return false;
                left += Prices[i].Amount;
            }
            return left > 0;
        }
    }

    public void Draw(IReadOnlyList<CurrencyAccount> prices)
    {
        Draw(onGround, prices);
        Draw(onPlate, prices);
        ShowAmounts();
        SetProgress(prices.Count > 0 ? prices.Average(static price => price.Progress) : 0);
    }

    /// <param name="gain">What the price brings; empty if there is nothing to say.</param>
    internal void ShowGain(string gain)
    {
        Gain.Text = gain;
        ShowAmounts();
    }

    internal override void Show(MarkState state)
    {
        base.Show(state);
        ShowAmounts();
    }

    internal void Show(PriceDetail detail)
    {
        if (detail == _detail)
            return;
        _detail = detail;
        ShowAmounts();
    }

    private static void Draw(UiCollection<UiCurrencyView> views, IReadOnlyList<CurrencyAccount> prices)
    {
        while (views.Count() < prices.Count)
            views.AddItem();
        for (int i = 0; i < views.Count(); i++)
        {
            var view = views.GetItems()[i];
            var price = i < prices.Count ? prices[i] : null;
            long left = price?.Remaining ?? 0;
            if (view.Amount == left && view.CurrencyId == price?.Currency.Id)
                continue;
            view.SetCurrencyId(price?.Currency.Id ?? "");
            view.SetAmount(left);
            view.icon.Picture = price?.Currency.icon;
            view.Redraw(left);
        }
    }

    /// <summary>Hides currencies that are fully paid, and the plate if nothing is left to pay.</summary>
    private void ShowAmounts()
    {
        bool hasOpen = false;
        for (int i = 0; i < Prices.Count; i++)
        {
            bool isOpen = Prices[i].Amount > 0;
            Prices[i].Object.IsActive = isOpen && _detail == PriceDetail.Price;
            var beside = onPlate.GetItems()[i];
            beside.Object.IsActive = isOpen;
            bool isMissing = isOpen && Lacks(beside.CurrencyId, beside.Amount);
            beside.textAmount.Tint = isMissing ? MissingColour : Colour.White;
            beside.Source?.Show(beside.CurrencyId, isMissing);
            hasOpen |= isOpen;
        }
        onPlate.CollectionRoot.IsActive = hasOpen && _detail == PriceDetail.Plate;
        Gain.Object.Parent!.IsActive = onPlate.CollectionRoot.IsActive && Gain.Text.Length > 0;
    }
}

/// <summary>What a mark does for the hero.</summary>
internal enum MarkState
{
    /// <summary>He isn't there.</summary>
    Free,

    /// <summary>It serves him, or will do so when he stops.</summary>
    Serves,

    /// <summary>He has to come again.</summary>
    Asleep,

    /// <summary>He has brought enough for this visit.</summary>
    Done,
}

/// <summary>How much the mark of a zone with a price shows.</summary>
internal enum PriceDetail
{
    /// <summary>Only its symbol, from afar.</summary>
    Symbol,

    /// <summary>The price on the ground.</summary>
    Price,

    /// <summary>The price on a plate beside a hero who rests on the mark and hides the ground.</summary>
    Plate,
}

/// <summary>Shows the unmet requirement of a locked building.</summary>
public sealed class CanvasRequiredLevel : Component
{
    public required Label textLevel { get; init; }
    public required Label textCaption { get; init; }
    public required SceneObject iconLevelStar { get; init; }
}
