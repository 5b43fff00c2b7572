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
        var captions = new Captions();
        var frame = new WindowFrame(Columns * (Cell + Gap) + 90, Lines * (Cell + Gap) + ButtonHeight + 150, captions.Of("town_title", Texts.Title()));
        var list = frame.Content.Add(new SceneObject("Buildings", Rect.Filling(0, 0, 0, ButtonHeight + 20), new Grid
        {
            CellSize = new(Cell), Spacing = new(Gap), Limit = GridLimit.Columns, LimitCount = Columns,
        }));
        var (level, price) = (Texts.Light("", Texts.Normal), new PriceTag(null, ""));
        var upgrade = Buttons.Price("Upgrade", Rect.At(.5f, 0, 420, ButtonHeight), Looks.Green, level, price);
        var wait = frame.Content.Add(new SceneObject("Wait", Rect.At(.5f, 0, 120, 120, new(0, 8)), Icons.Of(SignBook.Lock)));
        frame.Content.Add(upgrade.Object);
        return frame.Root.Add(new UiTownHallUpgradeView
        {
            Body = frame.Body, CanvasGroup = frame.Group, LocalizationFields = captions.Items,
            buttonClose = frame.Close, buttonCloseBack = frame.Background, buttonUpgrade = upgrade, textNextLevel = level, maxLevelObject = wait,
            price = price.Object.Add(new UiCurrencyViewBase { icon = price.Icon, textAmount = price.Amount }),
            collectionItems = list.Add(new UiCollection<UiTownHallUpgradeItem>(list, Item)),
        });
    }

    private static UiTownHallUpgradeItem MakeItem()
    {
        var icon = Icons.Of(null);
        var card = new SceneObject("Building", new Rect { SizeDelta = new(Cell) }, new Image(Looks.Card));
        card.Add(new SceneObject("Icon", Rect.Filling(8, 10, 8, 8), icon));
        return card.Add(new UiTownHallUpgradeItem { icon = icon, ready = Mark("Ready", SignBook.Hammer), locked = Mark("Locked", SignBook.Lock) });

        SceneObject Mark(string name, Engine.Canvases.Pictures.Sign sign) => card.Add(new SceneObject(name, Rect.At(1, 0, 54, 54, new(4, -2)), Icons.Of(sign)));
    }
}
