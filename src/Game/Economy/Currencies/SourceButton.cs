using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>Makes a button of an amount or a counter: a press names the currency and shows where the player gets it.</summary>
public sealed class SourceButton : Component
{
    private Button Button => field ??= Object.Require<Button>();

    public string CurrencyId { get; set; } = "";

    public void Construct(SignalBus signals) => Button.Clicked.Subscribe(_ => signals.Fire(new SignalShowSource(CurrencyId))).TiedTo(this);

    /// <param name="isMissing">Whether the player lacks some of it. Otherwise there is nothing to show.</param>
    public void Show(string currencyId, bool isMissing) => (CurrencyId, Button.IsInteractable) = (currencyId, isMissing);
}

/// <summary>Fired when the player asks where he gets a currency.</summary>
/// <param name="IsInWindow">Whether a window stays open in front of the town, so that words have to do.</param>
public sealed record SignalShowSource(string CurrencyId, bool IsInWindow = false);
