using Keepshore.Content.Signs;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Castle;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows;

/// <summary>The look of the list of all buildings.</summary>
public static class TownWindow
{
    private const int Columns = 8;

    private const float Cell = 128, Gap = 10, Lines = 4, ButtonHeight = 142;

    public static readonly Template<UiTownHallUpgradeView> Template = new(nameof(UiTownHallUpgradeView), Make);

    private static readonly Template<UiTownHallUpgradeItem> Item = new(nameof(UiTownHallUpgradeItem), MakeItem);

    private static UiTownHallUpgradeView Make()
    {
        var frame = new WindowFrame(Columns * (Cell + Gap) + 90, Lines * (Cell + Gap) + ButtonHeight + 150, Texts.Title().Says("town_title"));
        var list = frame.Content.Add(new SceneObject("Buildings", Rect.Filling(0, 0, 0, ButtonHeight + 20), new Grid
        {
            CellSize = new(Cell), Spacing = new(Gap), Limit = GridLimit.Columns, LimitCount = Columns,
        }));
        var (level, needed) = (Texts.Light(), Texts.Light(Texts.Big));
        var prices = new SceneObject("Prices", Rect.Filling(), new Row { Spacing = 12 });
        var upgrade = Buttons.Price("Upgrade", Rect.At(.5f, 0, 480, ButtonHeight), Looks.Green, level, prices);
        var wait = frame.Content.Add(new SceneObject("Wait", Rect.At(.5f, 0, 700, 116, new(0, 10)), new Image(Looks.Tip)));
        wait.Add(new SceneObject("Lock", Rect.At(0, .5f, 84, 84, new(24, 0)), Icons.Of(SignBook.Lock)));
        wait.Add(new SceneObject("Needed", Rect.Filling(120, 10, 30, 10), needed));
        frame.Content.Add(upgrade.Object);
        return frame.Root.Add(new UiTownHallUpgradeView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, buttonUpgrade = upgrade, textNextLevel = level, maxLevelObject = wait, textNeeded = needed,
            collectionPrices = prices.Add(new UiCollection<UiCurrencyView>(prices, PriceTag.Item)),
            collectionItems = list.Add(new UiCollection<UiTownHallUpgradeItem>(list, Item)),
        });
    }

    private static UiTownHallUpgradeItem MakeItem()
    {
        var (icon, level) = (Icons.Of(null), Texts.Light().ToTheRight());
        var card = new SceneObject("Building", Rect.Sized(Cell, Cell), new Image(Looks.Card));
        card.Add(new SceneObject("Icon", Rect.Filling(8, 10, 8, 8), icon));
        card.Add(new SceneObject("Level", Rect.At(1, 0, 60, 50, new(-8, 2)), level));
        var ready = card.Add(new SceneObject("Ready", Rect.At(1, 0, 54, 54, new(4, -2)), new Image(Looks.GreenBadge)));
        ready.Add(new SceneObject("Hammer", Rect.Filling(10, 10, 10, 10), Icons.Of(SignBook.Hammer)));
        var locked = card.Add(new SceneObject("Locked", Rect.At(1, 0, 54, 54, new(4, -2)), Icons.Of(SignBook.Lock)));
        return card.Add(new UiTownHallUpgradeItem { icon = icon, level = level, ready = ready, locked = locked });
    }
}
