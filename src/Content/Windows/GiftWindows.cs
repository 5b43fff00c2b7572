/*
 * Builds three windows that offer a gift for an advert or a ticket. Each method starts from a
 * GiftFrame, which brings the title, the hollow and the buttons, then adds a picture and plates
 * with values, and puts its view on the root of the window. The chest shows one amount of a
 * currency, while the boost and the weapon show two numbers each through AddNumber.
 */
using Keepshore.Content.Definitions;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Monetization.Rewarded;

namespace Keepshore.Content.Windows;

/// <summary>The looks of the small windows that offer one gift each.</summary>
public static class GiftWindows
{
    public static readonly Template<UiChestReward> Chest = new(nameof(UiChestReward), MakeChest);

    public static readonly Template<UiRwChestHarvestBoostView> Boost = new(nameof(UiRwChestHarvestBoostView), MakeBoost);

    public static readonly Template<UiWeaponReward> Weapon = new(nameof(UiWeaponReward), MakeWeapon);

    private const float Height = 300, LineHeight = 70;

    private static UiChestReward MakeChest()
    {
        var (gift, icon) = (new GiftFrame(Height), Icons.Of(null));
        // The title is left to the view, so its length isn't known here and it may need a second
        // line.
        gift.Title.Wraps = true;
        AddPicture(gift, icon);
        var (good, amount) = (Icons.Of(null), Texts.Light(54));
        // The plate also carries the currency view, which gets the same icon and label that the
        // plate shows.
        var plate = gift.Hollow.Add(IconPlate.Make(Rect.At(.86f, .5f, 230, LineHeight), good, amount));
        return gift.Window.Root.Add(new UiChestReward
        {
            Body = gift.Window.Body,
            caption = gift.Title, icon = icon, buttonClose = gift.Window.Close, buttonCloseBack = gift.Window.Background, buttonReward = gift.Advert,
            buttonTickets = gift.Ticket,
            uiCurrencyView = plate.Add(new UiCurrencyView { icon = good, textAmount = amount }),
        });
    }

    /// <summary>
    /// Unlike the other two gifts, this one is always the same, so its picture, title and line
    /// about the effect are set here. Only the two numbers are left to the view.
    /// </summary>
    private static UiRwChestHarvestBoostView MakeBoost()
    {
        var (gift, icon) = (new GiftFrame(Height), Icons.Of(Buffs.QuickHands));
        AddPicture(gift, icon);
        gift.Hollow.Add(new SceneObject("Effect", Rect.Band(1, 56, 20, 20, -6), Texts.Dark(34).Says("boost_effect")));
        // The calls of AddNumber below also add the plates to the window, so leaving one out
        // removes the plate along with the label.
        return gift.Window.Root.Add(new UiRwChestHarvestBoostView
        {
            Body = gift.Window.Body, caption = gift.Title.Says("feature_rwchestharvestboost"), icon = icon,
            buttonClose = gift.Window.Close, buttonCloseBack = gift.Window.Background, buttonReward = gift.Advert, buttonTickets = gift.Ticket,
            increaseValueText = AddNumber(gift, .7f, SymbolBook.Rise), timerText = AddNumber(gift, .3f, SymbolBook.Clock),
        });
    }

    /// <summary>
    /// Leaves the title, the picture and both numbers empty for the view, since they depend on the
    /// weapon.
    /// </summary>
    private static UiWeaponReward MakeWeapon()
    {
        var (gift, icon) = (new GiftFrame(Height), Icons.Of(null));
        gift.Title.Wraps = true;
        AddPicture(gift, icon);
        return gift.Window.Root.Add(new UiWeaponReward
        {
            Body = gift.Window.Body, caption = gift.Title, icon = icon,
            buttonClose = gift.Window.Close, buttonCloseBack = gift.Window.Background, buttonReward = gift.Advert, buttonTickets = gift.Ticket,
            textAttackValue = AddNumber(gift, .7f, SymbolBook.Strength), textHealthValue = AddNumber(gift, .3f, SymbolBook.Heart),
        });
    }

    private static void AddPicture(GiftFrame gift, Image icon) => gift.Hollow.Add(new SceneObject("Picture", Rect.At(.2f, .5f, 220, 220), icon));

    /// <summary>
    /// Adds a plate and returns only its label, as the symbol doesn't change. The height y is a
    /// fraction counted from the bottom, so .7 is above .3, and the two plates stand one over the
    /// other.
    /// </summary>
    private static Label AddNumber(GiftFrame gift, float y, Picture symbol)
    {
        var number = Texts.Light(Texts.Big);
        gift.Hollow.Add(IconPlate.Make(Rect.At(.86f, y, 230, LineHeight), Icons.Of(symbol), number));
        return number;
    }
}
