/*
 * Builds the barracks window and gives its parts to a UiBarracksUpgradeView. Make lays out the
 * squad's picture with its kind, stars and power on the left, and two places for buttons on the
 * right: the upper for the paid upgrade, the lower for the advert or ticket. Two plates are laid
 * over the upgrade button for the states in which it can't be used. AddPower also serves the
 * recruits' window in ArmyWindows.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The look of the barracks window: the squad on the left, its upgrades on the right.</summary>
public static class BarracksWindow
{
    /// <summary>
    /// StarsWidth counts a gap of 8 for each star, so it is 240, although three stars with two gaps
    /// between them need 232.
    /// </summary>
    private const float SquadWidth = 640, Height = 600, ButtonWidth = 400, ButtonHeight = 150, StarSize = 72,
        StarsWidth = 3 * (StarSize + 8), PowerHeight = 76, PowerMargin = 16;

    public static readonly Template<UiBarracksUpgradeView> Template = new(nameof(UiBarracksUpgradeView), Make);

    /// <summary>
    /// Matches the hole that Make leaves for the picture: 640 - 12 = 628 wide and 600 - 72 - 10 -
    /// 76 - 16 = 426 high. If the margins there change, this size has to follow.
    /// </summary>
    private static readonly LivePicture Soldiers = new((int)SquadWidth - 12, (int)(Height - StarSize - 10 - PowerHeight - PowerMargin));

    /// <summary>Adds a plate with the squad's power at the bottom of its picture.</summary>
    internal static Label AddPower(SceneObject squad)
    {
        var power = Texts.Light(54);
        var plate = squad.Add(new SceneObject("Power", Rect.At(.5f, 0, 540, PowerHeight, new(0, PowerMargin)), new Image(Looks.Pill)));
        // The caption ends at 540 - 262 = 278 and the number starts at 290, so the two insets have
        // to be changed together.
        plate.Add(new SceneObject("Caption", Rect.Filling(28, 6, 262, 6), Texts.Light().Says("general_power").ToTheLeft()));
        plate.Add(new SceneObject("Number", Rect.Filling(290, 4, 28, 4), power.ToTheRight()));
        return power;
    }

    private static UiBarracksUpgradeView Make()
    {
        var title = Texts.Title();
        var frame = new WindowFrame(SquadWidth + ButtonWidth + 120, Height + WindowFrame.HeightAroundContent, title);

        var squad = frame.Content.Add(new SceneObject("Squad", Rect.At(0, 0, SquadWidth, Height), new Image(Looks.Hollow)));
        // Nothing covers the weapons, whose tips reach above the heads or below the feet.
        squad.Add(new SceneObject("Picture", Rect.Filling(6, StarSize + 10, 6, PowerHeight + PowerMargin), Icons.Of(Soldiers)));
        var kind = Texts.Dark(Texts.Big);
        // The width is 640 - 240 - 50 = 350, so the name ends at 376, just before the stars, which
        // start at 386.
        squad.Add(new SceneObject("Kind", Rect.At(0, 1, SquadWidth - StarsWidth - 50, StarSize, new(26, -8)), kind.ToTheLeft()));
        var row = squad.Add(new SceneObject("Stars", Rect.At(1, 1, StarsWidth, StarSize, new(-14, -8)), new Row { Spacing = 8, Align = new(1, .5f) }));
        SceneObject[] stars = [.. Enumerable.Range(1, 3)
            .Select(i => row.Add(new SceneObject($"Star{i}", Rect.Sized(StarSize, StarSize), Icons.Of(SymbolBook.Star))))];
        var power = AddPower(squad);

        var prices = new SceneObject("Prices", Rect.Filling(), new Row { Spacing = 12 });
        var upgrade = Buttons.Price("Upgrade", Rect.At(1, 1, ButtonWidth, ButtonHeight, new(0, -70)), Looks.Green,
            Texts.Light(Texts.Big).Says("general_upgrade"), prices);
        upgrade.IsMain = true;
        var nextKind = upgrade.Object.Add(new SceneObject("Better", Rect.At(0, 1, 96, 96, new(-26, 28)), Icons.Of(SymbolBook.New)));
        frame.Content.Add(upgrade.Object);
        // Passes a function instead of a rectangle, so that the advert and the ticket can each get
        // a Rect of their own at the same place.
        var (advert, ticket, advertGift, ticketGift) = GiftButtons.AddHelp(frame.Content, static () => Rect.At(1, 0, ButtonWidth, ButtonHeight, new(0, 70)));

        // This plate goes to maxLevelObject, and its label to textLevelNumber: despite the name,
        // it is the locked state and not the top rank, for which maxRankRoot gets the plate made
        // next. Both are added after the upgrade button in order to cover it.
        var (wait, needed) = Buttons.Locked(OverUpgrade());
        frame.Content.Add(wait);
        var highest = frame.Content.Add(new SceneObject("Highest", OverUpgrade(), new Image(Looks.Tip)));
        highest.Add(new SceneObject("Word", Rect.Filling(), Texts.Light(64).Says("general_max")));
        return frame.Root.Add(new UiBarracksUpgradeView
        {
            Body = frame.Body,
            textTitle = title,
            textCaption = kind,
            buttonClose = frame.Close,
            buttonCloseBack = frame.Background,
            stars = stars,
            textSquadPower = power,
            squadPicture = Soldiers,
            gift = advertGift,
            ticketGift = ticketGift,
            nextKind = nextKind,
            maxRankRoot = highest,
            buttonUpgrade = upgrade,
            buttonUpgradeFree = advert,
            buttonTickets = ticket,
            collectionPrices = prices.Add(new UiCollection<UiCurrencyView>(prices, PriceTag.Item)),
            colorEnough = Colour.White,
            colorNotEnough = Looks.MissingOnDark,
            maxLevelObject = wait,
            textLevelNumber = needed,
        });

        // Reaches 4 units past the upgrade button on every side: 408 by 158 instead of 400 by 150,
        // moved by 4 to the right and up. Each call makes a new Rect, as the two plates need one
        // each.
        static Rect OverUpgrade() => Rect.At(1, 1, ButtonWidth + 8, ButtonHeight + 8, new(4, -66));
    }
}
