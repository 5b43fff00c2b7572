using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Presses;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>The sign at a mark that says what the player's goods or money are kept for. It is visible only while the hero rests there.</summary>
/// <param name="text">Lies on a plate, which appears with it.</param>
/// <param name="buttonHandOver">Lies on the same plate.</param>
/// <param name="offer">Shows on the button what it hands over.</param>
public sealed class KeptSign(Label text, Button buttonHandOver, UiCurrencyViewBase offer) : UiView
{
    private Focus? _focus;

    public Button ButtonHandOver => buttonHandOver;

    /// <summary>The words on the sign; empty while it is hidden.</summary>
    public string Words
    {
        get => text.Text;
        private set
        {
            text.Text = value;
            text.Object.Parent!.IsActive = value.Length > 0;
            if (value.Length == 0 && _focus?.Main == buttonHandOver)
                _focus.Main = null;
        }
    }

    public void Construct(ILocalizationSetter localization, CanvasSystem canvases)
    {
        _focus = canvases.Presses.Focus;
        localization.InitLocalizable(this);
    }

    /// <summary>Number on the button; 0 hides it.</summary>
    internal long Units
    {
        set
        {
            if (field == value)
                return;
            field = value;
            offer.textAmount.Text = value > 0 ? value.ToFormatNumber() : "";
        }
    }

    /// <summary>
    /// Gives the press key to the button, since the player has nothing else to confirm there, unless something that came first still uses it, such as a
    /// reward.
    /// </summary>
    protected override void OnUpdate()
    {
        if (Words.Length > 0)
            _focus?.Main ??= buttonHandOver;
    }

    /// <param name="good">Icon on the button; null for none.</param>
    internal void Explain(string words, Picture? good, long units = 0)
    {
        (Words, offer.icon.Picture, Units) = (words, good, units);
        offer.icon.Object.IsActive = good is not null;
    }

    internal void Clear() => Words = "";
}
