using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows.Map;

/// <summary>The card at the right edge of the map: the rewards of the next island for one, two and three stars, and the button to sail there.</summary>
public static class IslandWindow
{
    /// <summary>Width of the part of the screen that the card takes, at the right edge.</summary>
    public const float CoveredWidth = Width + 2 * Margin;

    private const float Width = 640, Height = 612, Margin = 44, RowWidth = Width - 80, RowHeight = 92, RowGap = 10, LineHeight = 38,
        ButtonHeight = 120, Lift = 40;

    public static readonly Template<UiBattleActivateMapView> Template = new(nameof(UiBattleActivateMapView), static () =>
    {
        var title = Texts.Title();
        var frame = new WindowFrame(Width, Height, title);
        // Keeps the map beside the card usable.
        frame.Background.Object.IsActive = false;
        frame.Body.AnchorMin = new(1, .5f);
        frame.Body.AnchorMax = new(1, .5f);
        frame.Body.Pivot = new(1, .5f);
        frame.Body.AnchoredPosition = new(-Margin, Lift);
        frame.Content.Add(new SceneObject("StarWords", Rect.At(.5f, 1, RowWidth, LineHeight), Texts.Soft().Says("map_stars")));
        var rewards = Enumerable.Range(1, 3).Select(stars => MakeReward(frame.Content, stars)).ToArray();

        var attack = Buttons.Wide("Attack", Rect.At(.5f, 0, RowWidth, ButtonHeight), Looks.Green, Texts.Light(54).Says("battle_sail"), SymbolBook.Flag);
        // This button is visible only on an island, so it has its own place below the card.
        var home = Buttons.Wide("Home", Rect.At(.5f, 0, RowWidth, ButtonHeight - 24, new(0, -ButtonHeight - 62)), Looks.Blue,
            Texts.Light(Texts.Big).Says("ui_result_home"));
        attack.IsMain = true;
        frame.Content.Add(attack.Object);
        frame.Content.Add(home.Object);
        return frame.Root.Add(new UiBattleActivateMapView
        {
            Body = frame.Body, textCaption = title, rewards = rewards,
            buttonBattleActivateMap = attack, buttonClose = frame.Close, homeBtn = home, buttonsGroup = frame.Body.Object,
        });
    });

    private static readonly Template<UiCurrencyViewBase> Amount = new("Amount", static () =>
    {
        var (icon, amount) = (Icons.Of(null), Texts.Light(34));
        var item = new SceneObject("Amount", Rect.Sized(132, 60));
        item.Add(new SceneObject("Icon", Rect.At(0, .5f, 42, 42), icon));
        item.Add(new SceneObject("Number", Rect.Filling(50, 6, 4, 6), amount.ToTheLeft()));
        return item.Add(new UiCurrencyViewBase { icon = icon, textAmount = amount });
    });

    private static UiCollection<UiCurrencyViewBase> MakeReward(SceneObject content, int stars)
    {
        const float Star = 36, StarsWidth = 3 * Star;
        var row = content.Add(new SceneObject("Reward",
            Rect.At(.5f, 1, RowWidth, RowHeight, new(0, (1 - stars) * (RowHeight + RowGap) - LineHeight - 4)), new Image(Looks.Card)));
        for (int i = 0; i < stars; i++)
            row.Add(new SceneObject("Star", Rect.At(0, 1, Star, Star, new(16 + i * Star, -10)), Icons.Of(SymbolBook.Star)));
        row.Add(new SceneObject("Part", Rect.At(0, 0, StarsWidth + 8, 34, new(16, 12)), Texts.Soft(26).Says($"map_part_{stars}").ToTheLeft()));
        var amounts = row.Add(new SceneObject("Amounts", Rect.Filling(StarsWidth + 30, 4, 4, 8), new Row { Spacing = 10, Align = new(0, .5f) }));
        return amounts.Add(new UiCollection<UiCurrencyViewBase>(amounts, Amount));
    }
}
