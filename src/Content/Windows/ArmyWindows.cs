/*
 * Builds two views for the militia: a list with one row for each yard, and the window that offers
 * recruits. The public templates wrap the Make methods, which assemble the scene objects and then
 * hand the labels, pictures and buttons to the view added to the root. The list fills itself
 * through a UiCollection that makes its rows from MilitiaRow. The recruits' window borrows its
 * frame from GiftFrame and its power plate from BarracksWindow.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Windows;

/// <summary>The looks of the list of militia yards, and of the window in which recruits are hired.</summary>
public static class ArmyWindows
{
    private const float RowWidth = 920, RowHeight = 150, Indent = 156, RecruitsHeight = 400;

    /// <summary>
    /// MakeMilitia reads MilitiaRow, a static field initialized after this one, so the method is
    /// passed on here and must not be called during initialization.
    /// </summary>
    public static readonly Template<UiSquadSelectView> Militia = new(nameof(UiSquadSelectView), MakeMilitia);

    public static readonly Template<UiRecruitsReward> Recruits = new(nameof(UiRecruitsReward), MakeRecruits);

    private static readonly Template<UiCharacterSelectItem> MilitiaRow = new(nameof(UiCharacterSelectItem), MakeMilitiaRow);
    private static readonly LivePicture Soldiers = new((int)GiftFrame.HollowWidth, (int)RecruitsHeight);

    private static UiSquadSelectView MakeMilitia()
    {
        var body = Rect.At(.5f, 0, RowWidth, RowHeight, new(0, 60));
        var root = new SceneObject("Window", Rect.Filling(), new Group(), new Canvas { InvitesFocus = true });
        var rows = root.Add(new SceneObject("Body", body, new Column { Spacing = 12 }, new Footnote(body)));
        return root.Add(new UiSquadSelectView
        {
            Body = body, collectionCharacterSelectItems = rows.Add(new UiCollection<UiCharacterSelectItem>(rows, MilitiaRow)),
        });
    }

    private static UiCharacterSelectItem MakeMilitiaRow()
    {
        var (caption, count) = (Texts.Dark(Texts.Big), Texts.Dark(54));
        var row = new SceneObject("Yard", Rect.Sized(RowWidth, RowHeight), new Image(Looks.Paper));
        // Indent clears the picture, which ends at 20 + 124 = 144. The caption then spans 156 to
        // 486 and the count 500 to 650, which leaves the right end of the row to the order button
        // or the text in its place.
        row.Add(new SceneObject("Caption", Rect.At(0, 1, 330, 72, new(Indent, -14)), caption.ToTheLeft()));
        row.Add(new SceneObject("Count", Rect.At(0, .5f, 150, 90, new(Indent + 344, 0)), count));
        var training = Bars.Make("Training", Rect.At(0, 0, 330, 34, new(Indent, 26)), Looks.LightTrack, Looks.GreenFill);
        row.Add(training.Object);
        var (picture, level) = (Icons.Of(null), Texts.Light(Texts.Small));
        row.Add(new SceneObject("Picture", Rect.At(0, .5f, 124, 124, new(20, 4)), picture));
        row.Add(new SceneObject("Level", Rect.At(0, 0, 48, 48, new(100, 14)), new Image(Looks.LevelDisc) { StopsPresses = false }))
            .Add(new SceneObject("Text", Rect.Filling(), level));
        var auto = Texts.Dark(Texts.Small).Says("squad_comes_itself");
        // Takes the same place as the order button: from the row's left edge, this text spans 684
        // to 900 and the button 696 to 896. The two are readable only if the view shows one at a
        // time.
        row.Add(new SceneObject("Auto", Rect.At(1, .5f, 216, 118, new(-20, 2)), auto));
        var price = new PriceTag();
        var order = Buttons.Price("Order", Rect.At(1, .5f, 200, 118, new(-24, 2)), Looks.Green, Texts.Light(Texts.Big, "+1"), price);
        order.IsMain = true;
        row.Add(order.Object);
        return row.Add(new UiCharacterSelectItem
        {
            textCaption = caption, imageIconCharacter = picture, textLevel = level, textAuto = auto, textCount = count, textPrice = price.Amount,
            imageCurrencyIcon = price.Icon, buttonSelect = order, slider = training,
        });
    }

    private static UiRecruitsReward MakeRecruits()
    {
        // The icon and squadPicture below have to get the same Soldiers, or the view would hold a
        // picture that the window doesn't display.
        var (gift, icon) = (new GiftFrame(RecruitsHeight, "recruits_hire"), Icons.Of(Soldiers));
        gift.Hollow.Add(new SceneObject("Picture", Rect.Filling(6, 6, 6, 6), icon));
        return gift.Window.Root.Add(new UiRecruitsReward
        {
            Body = gift.Window.Body,
            caption = gift.Title, icon = icon, buttonClose = gift.Window.Close, buttonCloseBack = gift.Window.Background, buttonReward = gift.Advert,
            buttonTickets = gift.Ticket,
            textSquadPower = BarracksWindow.AddPower(gift.Hollow), squadPicture = Soldiers,
        });
    }
}
