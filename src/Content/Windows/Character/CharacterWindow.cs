/*
 * Builds the hero's window, with a picture and stat plates on the left and five tabs on the right.
 * Make asks each tab class for its view, creates a toggle tied to that view and to a shared group,
 * and adds both to the frame. The tab classes in turn call Page for an inactive page of the right
 * size, so the column widths here also set theirs. Number makes a single stat plate, with or
 * without a caption.
 */
using Keepshore.Content.Models.People;
using Keepshore.Content.Models.Props;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows.Character;

/// <summary>The look of the hero's window: the hero and his numbers on the left, tabs on the right.</summary>
public static class CharacterWindow
{
    private const float Width = 1540, Height = 890, HeroWidth = 430, GapToTabs = 24, TabWidth = 186, TabHeight = 88, NumberHeight = 54;

    /// <inheritdoc cref="WindowFrame.MiddleOf"/>
    internal static readonly float Middle = WindowFrame.MiddleOf(Height);

    public static readonly Template<UiCharacterUpgradeView> Template = new(nameof(UiCharacterUpgradeView), Make);

    /// <summary>
    /// The order here is the order of the plates. Lesson becomes part of a text key, as in
    /// "upgrade_caption_DamageUpgradeSequence", so changing it means changing the texts too.
    /// </summary>
    private static readonly (EUpgradeSequenceType Stat, string Lesson, Picture Symbol)[] Stats =
    [
        (EUpgradeSequenceType.Damage, "Damage", SymbolBook.Strength), (EUpgradeSequenceType.Health, "Health", SymbolBook.Heart),
    ];

    /// <summary>
    /// Comes to 2 * (54 + 8) + 10 = 134. Static fields are initialized from top to bottom, so this
    /// has to stay below Stats and above Hero, or a length would be read from null or a height of 0
    /// used.
    /// </summary>
    private static readonly float NumbersHeight = Stats.Length * (NumberHeight + 8) + 10;
    private static readonly LivePicture Hero = new((int)HeroWidth, (int)(Height - WindowFrame.HeightAroundContent - NumbersHeight));
    private static readonly Picture Weapon = Tools.Portray(static () => Tools.Swords[1]), Axe = Tools.Portray(static () => Tools.Axes[0]);

    private static UiCharacterUpgradeView Make()
    {
        var (title, group) = (Texts.Title(), new ToggleGroup());
        var frame = new WindowFrame(Width, Height, title);
        frame.Content.Add(MakeHero());
        var tabs = new List<ToggleState>();
        foreach (var (symbol, view) in (ReadOnlySpan<(Picture, UiCharacterTabView)>)
        [
            (SymbolBook.Lessons, LessonsTab.Make()), (Weapon, GearTabs.Weapon()), (Axe, GearTabs.Tools()),
            (PeopleLooks.Of("Ranger").Portrait, ClothesTab.Make()), (SymbolBook.Bag, BagTab.Make()),
        ])
        {
            // Uses tabs.Count as the index of the new tab, so it has to run before tabs.Add. The
            // tabs start at 430 + 24 + 16 = 470 and follow every 198 units: 470, 668, 866, 1064
            // and 1262.
            var tab = Tabs.Make(Rect.At(0, 1, TabWidth, TabHeight, new(HeroWidth + GapToTabs + 16 + tabs.Count * (TabWidth + 12), 0)), group, symbol, view);
            tab.Object.Add(Badges.Make().Object);
            tabs.Add(tab);
            frame.Content.Add(tab.Object);
            frame.Content.Add(view.Object);
        }
        return frame.Root.Add(new UiCharacterUpgradeView
        {
            Body = frame.Body, textCaption = title,
            buttonClose = frame.Close, buttonCloseBack = frame.Background, toggleStates = tabs, heroPicture = Hero,
        });
    }

    /// <summary>Makes the page for a tab's content.</summary>
    internal static SceneObject Page(string name) => new(name, Rect.Filling(HeroWidth + GapToTabs, TabHeight - 6)) { IsActive = false };

    private static SceneObject MakeHero()
    {
        var stage = new SceneObject("Hero", Rect.At(0, .5f, HeroWidth, Height - WindowFrame.HeightAroundContent), new Image(Looks.Hollow));
        // The bottom inset keeps the picture clear of the number plates, which are laid out in the
        // column added next.
        stage.Add(new SceneObject("Picture", Rect.Filling(6, 6, 6, NumbersHeight), Icons.Of(Hero)));
        var column = stage.Add(new SceneObject("Numbers", Rect.At(.5f, 0, HeroWidth - 28, NumbersHeight, new(0, 4)), new Column { Spacing = 8 }));
        foreach (var (stat, lesson, symbol) in Stats)
            column.Add(Number(Rect.Sized(HeroWidth - 28, NumberHeight), stat, symbol,
                Texts.Light(Texts.Small).Says($"upgrade_caption_{lesson}UpgradeSequence")).Object);
        return stage;
    }

    /// <summary>Makes a dark plate with the value of a stat.</summary>
    /// <param name="share">Share of the plate's width for the value beside a caption.</param>
    internal static UiStatNumber Number(Rect rect, EUpgradeSequenceType stat, Picture symbol, Label? caption = null, float share = .33f)
    {
        // The plate's height sets the size of the symbol and the text, so a caller scales
        // everything through rect, which needs a fixed width and height.
        float size = rect.SizeDelta.Y;
        var text = Texts.Light(size * .66f);
        var plate = new SceneObject("Number", rect, new Image(Looks.Pill) { StopsPresses = false });
        plate.Add(new SceneObject("Symbol", Rect.At(0, .5f, size, size, new(4, 1)), Icons.Of(symbol)));
        if (caption is not null)
            plate.Add(new SceneObject("Caption", Rect.Filling(size + 14, 4, rect.SizeDelta.X * share, 6), caption.ToTheLeft()));
        // Beside a caption the value starts where the caption ends. On a plate of 402 by 54 with a
        // share of .33, the caption spans 68 to about 269 and the value goes on from there to 382.
        // Without a caption it starts right after the symbol, at 58.
        plate.Add(new SceneObject("Value", Rect.Filling(caption is null ? size + 4 : rect.SizeDelta.X * (1 - share), 2, 20, 4),
            caption is null ? text : text.ToTheRight()));
        return plate.Add(new UiStatNumber { Stat = stat, text = text });
    }
}
