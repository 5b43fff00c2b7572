using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Battle.Map;

namespace Keepshore.Content.Windows.Map;

/// <summary>The card at the right edge of the map, with the button to sail to the next island.</summary>
public static class IslandWindow
{
    /// <summary>Width of the part of the screen that the card takes, at the right edge.</summary>
    public const float CoveredWidth = Width + 2 * Margin;

    private const float Width = 612, Margin = 58, ButtonWidth = Width - 80, ButtonHeight = 120, Lift = 40;

    public static readonly Template<UiBattleActivateMapView> Template = new(nameof(UiBattleActivateMapView), static () =>
    {
        var title = Texts.Title();
        var frame = new WindowFrame(Width, WindowFrame.HeightAroundContent + ButtonHeight, title);
        // Keeps the map beside the card usable.
        frame.Background.Object.IsActive = false;
        frame.Body.AnchorMin = new(1, .5f);
        frame.Body.AnchorMax = new(1, .5f);
        frame.Body.Pivot = new(1, .5f);
        frame.Body.AnchoredPosition = new(-Margin, Lift);

        var attack = Buttons.Wide("Attack", Rect.At(.5f, 0, ButtonWidth, ButtonHeight), Looks.Green, Texts.Light(54).Says("battle_sail"), SymbolBook.Flag);
        // On a journey, the way home comes first, since the squads for the next island are trained there.
        var home = Buttons.Wide("Home", Rect.At(.5f, 0, ButtonWidth, ButtonHeight), Looks.Green, Texts.Light(54).Says("ui_result_home"));
        var next = Texts.Light(Texts.Big);
        var onward = Buttons.Wide("Onward", Rect.At(.5f, 0, ButtonWidth, ButtonHeight - 24, new(0, -ButtonHeight - 62)), Looks.Blue,
            next, SymbolBook.Flag);
        attack.IsMain = home.IsMain = true;
        frame.Content.Add(attack.Object);
        frame.Content.Add(home.Object);
        frame.Content.Add(onward.Object);
        return frame.Root.Add(new UiBattleActivateMapView
        {
            Body = frame.Body, textCaption = title, buttonBattleActivateMap = attack, buttonClose = frame.Close, homeBtn = home,
            buttonSailOn = onward, textSailOn = next,
            buttonsGroup = frame.Body.Object,
        });
    });
}
