/*
 * Builds the window in which soldiers are upgraded. Make fits a frame round the height of one row
 * and gives its content to a collection, which makes the rows from MakeRow. A row shows the
 * soldier, two stats from AddStat, and either a button with a price or a plate for the highest
 * level; the view receives all of these and fills them in.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that sells better kinds of soldiers to the militia yards.</summary>
public static class DrillWindow
{
    /// <summary>
    /// The stats end at 510 + 222 + 90 = 822 and the button starts at 1120 - 24 - 260 = 836, so 14
    /// units remain between them. A change to one of these widths has to respect the others.
    /// </summary>
    private const float RowWidth = 1120, RowHeight = 224, PictureSize = 180, StatsLeft = 510, StatHeight = 70, ButtonWidth = 260, ButtonHeight = 130;

    public static readonly Template<UiUnitUpgradeView> Template = new(nameof(UiUnitUpgradeView), Make);

    private static readonly Template<UiUnitUpgradeItemView> Row = new(nameof(UiUnitUpgradeItemView), MakeRow);

    private static UiUnitUpgradeView Make()
    {
        var frame = new WindowFrame(RowWidth + 80, RowHeight + WindowFrame.HeightAroundContent, Texts.Title().Says("drill_title"));
        var rows = frame.Content.Add(new SceneObject("Rows", Rect.Filling(), Lists.Rows()));
        return frame.Root.Add(new UiUnitUpgradeView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background,
            collectionUnitUpgrade = rows.Add(new UiCollection<UiUnitUpgradeItemView>(rows, Row)),
        });
    }

    private static UiUnitUpgradeItemView MakeRow()
    {
        var (icon, caption, step) = (Icons.Of(null), Texts.Dark(Texts.Big), Texts.Soft());
        var row = new SceneObject("Yard", Rect.Sized(RowWidth, RowHeight), new Image(Looks.Card));
        row.Add(new SceneObject("Soldier", Rect.At(0, .5f, PictureSize, PictureSize, new(20, 0)), icon));
        // The text starts at 220, 20 units after the picture, and is 510 - 180 - 60 = 270 wide, so
        // it ends 20 units before the stats.
        row.Add(new SceneObject("Caption", Rect.At(0, .5f, StatsLeft - PictureSize - 60, 80, new(PictureSize + 40, 34)), caption.ToTheLeft()));
        row.Add(new SceneObject("Step", Rect.At(0, .5f, StatsLeft - PictureSize - 60, 50, new(PictureSize + 40, -34)), step.ToTheLeft()));
        // Holds both stats, so that the view can treat them as one through statsRoot.
        var stats = row.Add(new SceneObject("Stats", Rect.Filling()));
        // Half a line above the middle and half a line below it, so that the two lines touch
        // without overlapping.
        var (health, healthier) = AddStat(stats, SymbolBook.Heart, StatHeight / 2);
        var (damage, stronger) = AddStat(stats, SymbolBook.Strength, -StatHeight / 2);
        // The tag is created first because the button needs it; its view is added at the end, when
        // the tag is already in the button.
        var price = new PriceTag();
        var upgrade = Buttons.Price("Upgrade", Rect.At(1, .5f, ButtonWidth, ButtonHeight, new(-24, 2)), Looks.Green,
            Texts.Light(Texts.Big).Says("general_upgrade"), price);
        upgrade.IsMain = true;
        row.Add(upgrade.Object);
        // Takes the same side of the row as the button. Both start active, and the view gets them
        // separately.
        var best = row.Add(new SceneObject("Best", Rect.At(1, .5f, ButtonWidth, 84, new(-24, 0)), new Image(Looks.Pill)));
        best.Add(new SceneObject("Word", Rect.Filling(18, 4, 18, 6), Texts.Light(Texts.Big).Says("general_max")));
        return row.Add(new UiUnitUpgradeItemView
        {
            icon = icon, textCaption = caption, textLevelNumber = step, textStatOld = health, textStatNew = healthier, textStatOldSecond = damage,
            textStatNewSecond = stronger, statsRoot = stats, maxLevel = best, buttonUpgrade = upgrade, currencyView = price.AddView(),
        });
    }

    /// <summary>Adds a line with a stat now and later.</summary>
    private static (Label Old, Label New) AddStat(SceneObject stats, Picture symbol, float y)
    {
        // The old value is aligned to the right and the new one to the left, so both keep close to
        // the arrow whatever their length. They span 576 to 666 and 732 to 822, with the arrow
        // from 676 to 722.
        var (old, better) = (Texts.Dark(44), Texts.Dark(44));
        better.Tint = Looks.Growing;
        stats.Add(new SceneObject("Symbol", Rect.At(0, .5f, 60, 60, new(StatsLeft, y)), Icons.Of(symbol)));
        stats.Add(new SceneObject("Old", Rect.At(0, .5f, 90, StatHeight, new(StatsLeft + 66, y)), old.ToTheRight()));
        stats.Add(new SceneObject("Arrow", Rect.At(0, .5f, 46, 46, new(StatsLeft + 166, y)), Icons.Of(SymbolBook.Becomes)));
        stats.Add(new SceneObject("New", Rect.At(0, .5f, 90, StatHeight, new(StatsLeft + 222, y)), better.ToTheLeft()));
        return (old, better);
    }
}
