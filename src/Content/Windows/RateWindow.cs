/*
 * Builds a small window with a star, a question and two buttons, one to rate and one to put it
 * off, and gives them to the view together with the background.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Monetization;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that asks for a rating of the game.</summary>
public static class RateWindow
{
    public static readonly Template<UiRateUsView> Template = new(nameof(UiRateUsView), Make);

    private static UiRateUsView Make()
    {
        var frame = WindowFrame.Small(900, 470);
        var later = Buttons.Wide("Later", Rect.At(0, 0, 380, 112), Looks.Blue, Texts.Light(Texts.Big).Says("rate_later"));
        var rate = Buttons.Wide("Rate", Rect.At(1, 0, 380, 112), Looks.Green, Texts.Light(Texts.Big).Says("rate_now"));
        frame.Content.Add(new SceneObject("Star", Rect.At(.5f, 1, 120, 120), Icons.Of(SymbolBook.Star)));
        // The margins of 128 keep the text between the star, 120 high, and the buttons, 112 high.
        frame.Content.Add(new SceneObject("Text", Rect.Filling(10, 128, 10, 128), Texts.Dark(Texts.Big).Says("rate_text")));
        frame.Content.Add(later.Object);
        frame.Content.Add(rate.Object);
        return frame.Root.Add(new UiRateUsView { Body = frame.Body, backgroundBtn = frame.Background, rateBtn = rate, laterBtn = later });
    }
}
