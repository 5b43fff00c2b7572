using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Content.Buildings;

/// <summary>
/// Arranges the symbol of a mark and a line for each currency of its price. The fewer lines, the larger they are. The symbol is small
/// above a single line, and has no room above several.
/// </summary>
internal sealed class PriceLines() : Line(Axis.Y)
{
    /// <summary>Width of the icon and of the gap behind it, as shares of the height of the line.</summary>
    private const float IconWidth = 1, GapWidth = .06f;

    /// <summary>Heights of the symbol and of each line, by the number of lines, in units of the canvas.</summary>
    private static readonly (float Symbol, float Line)[] Heights = [(130, 0), (52, 92), (0, 88), (0, 62)];

    /// <summary>A currency's icon, with the amount on its right.</summary>
    public static readonly Template<UiCurrencyView> Line = new("Price", static () =>
    {
        var (icon, amount) = (Icons.Of(null), Texts.Light().ToTheLeft());
        var line = new SceneObject("Price", Rect.Sized(null, null), new Row());
        line.Add(new SceneObject("Icon", Rect.Sized(0, 0), icon));
        line.Add(new SceneObject("Amount", Rect.Sized(0, 0), amount));
        return line.Add(new UiCurrencyView { icon = icon, textAmount = amount });
    });

    protected override void OnLayout(Axis axis)
    {
        var (symbol, height) = Heights[Math.Min(Items.Length, Heights.Length) - 1];
        Items[0].SizeDelta = new Vector2(symbol);
        var lines = Items[1..];
        // All amounts have the same size and begin at the same place, so the longest one decides.
        float widest = 0;
        foreach (var line in lines)
            widest = MathF.Max(widest, WidthOf(line.Object.Require<UiCurrencyView>().textAmount));
        // Whole units, since a rounding error would cause another layout, and that one the next.
        float size = MathF.Floor(MathF.Min(height, (Room.X - height * (IconWidth + GapWidth)) / MathF.Max(widest, 1)));
        foreach (var line in lines)
        {
            var view = line.Object.Require<UiCurrencyView>();
            view.icon.Rect.SizeDelta = new Vector2(height * IconWidth, height);
            view.textAmount.Rect.SizeDelta = new Vector2(widest * size, height);
            view.textAmount.Size = size;
            line.Object.Require<Row>().Spacing = height * GapWidth;
        }
    }

    /// <summary>Returns the width of a text, as a multiple of its size.</summary>
    private static float WidthOf(Label text) => ((ISized)text).Preferred(Axis.X) / text.Size;
}
