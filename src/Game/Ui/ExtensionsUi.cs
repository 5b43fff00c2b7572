using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Ui;

/// <summary>Formats numbers in a short form, finds canvases by their tags, and scrolls lists.</summary>
public static class ExtensionsUi
{
    private static readonly string[] Units = ["", "K", "M", "B", "T", "QUADR", "QUINT"];

    /// <summary>Formats a number with at most one decimal, rounded down: 1250 is "1.2K".</summary>
    public static string ToFormatNumber(this long value)
    {
        if (value < 1000)
            return value.ToString(CultureInfo.CurrentUICulture);
        double shown = value;
        int unit = 0;
        for (; shown >= 1000; unit++)
            shown /= 1000;
        // Fifteen digits hide the rounding error of the tenths.
        return (Math.Truncate(shown * 10) * .1).ToString("G15", CultureInfo.CurrentUICulture) + Units[unit];
    }

    public static string ToFormatNumber(this int value) => ((long)value).ToFormatNumber();

    /// <summary>Returns the caption of a button that gives an amount, such as "Get +15". The button shows the currency beside it.</summary>
    public static string ToGet(this ILocalizationProvider words, long amount) => $"{words.Get("general_get")} +{amount.ToFormatNumber()}";

    /// <summary>Formats a part and the whole, such as "5/1.2K".</summary>
    public static string OutOf(this long part, long whole) => $"{part.ToFormatNumber()}/{whole.ToFormatNumber()}";

    /// <summary>Writes what the player has of what is asked, such as "5/12". What he has is small and pale, since a price has it on the other side.</summary>
    public static void WriteNeed(this Label label, long held, long asked, Colour pale)
        => label.Text = $"{label.Aside($"{held.ToFormatNumber()}/", pale)}{asked.ToFormatNumber()}";

    /// <summary>Writes a price and, small and pale, what the player has to pay it.</summary>
    public static void WritePrice(this Label label, long price, long held, Colour pale)
        => label.Text = $"{price.ToFormatNumber()}{label.Aside($"/{held.ToFormatNumber()}", pale)}";

    private static string Aside(this Label label, string text, Colour pale)
        => $"<size={label.Size * .7f}><color=#{pale.R:x2}{pale.G:x2}{pale.B:x2}>{text}</color></size>";

    /// <summary>
    /// Formats a value and what it becomes, such as "294 ▶ 392", or only the new one if there was none. No-break spaces keep both on one line.
    /// </summary>
    public static string Becoming(this string before, string after) => before.Length == 0 ? after : $"{before}\u00A0▶\u00A0{after}";

    /// <summary>Returns the canvas on the active object with this tag. A missing canvas is logged.</summary>
    public static Canvas? GetCanvas(this Scene scene, string tag, Log log)
    {
        var canvas = scene.FindTagged(tag)?.Get<Canvas>();
        if (canvas is null)
            log.Error($"Canvas {tag} not found");
        return canvas;
    }

    /// <summary>Scrolls a list until an element is centred, as far as the ends of the list allow.</summary>
    /// <param name="duration">Duration in seconds. With 0, the list jumps there.</param>
    public static void ScrollToCenter(this Scroll scroll, Rect target, TweenSystem tweens, float duration = 0, Action? complete = null, Ease? ease = null)
    {
        float end = scroll.PositionOf(target);
        if (duration > 0)
        {
            tweens.Value(scroll.Position, end, duration, position => scroll.Position = position)
                .Ease(ease ?? Eases.OutQuad).InRealTime().TiedTo(scroll).Then(() => complete?.Invoke());
            return;
        }
        scroll.Position = end;
        complete?.Invoke();
    }
}
