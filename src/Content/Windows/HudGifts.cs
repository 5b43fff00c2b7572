/*
 * Builds two square gold buttons at the left edge: one for an offer, with a payment mark and a
 * time bar, and one that shows a model of the warehouse. Both templates start from MakeButton,
 * which nests panel, root, button and face. They add their content to the face or the root, then
 * put a view on the panel and hand it the parts it works with.
 */
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Monetization.Rewarded;

namespace Keepshore.Content.Windows;

/// <summary>The looks of the buttons at the left edge of the screen, which appear while there is something to offer.</summary>
public static class HudGifts
{
    private const float Edge = 36, Size = 132;

    public static readonly Template<UiOfferResourcesButtonView> Offer = new(nameof(UiOfferResourcesButtonView), static () =>
    {
        var (icon, text) = (Icons.Of(null), Texts.Light(Texts.Normal, Looks.Gold.Outline));
        var (panel, root, button, face) = MakeButton("Offer", TabStops.TicketOffer, 0);
        button.IsCalling = true;
        face.Add(new SceneObject("Icon", Rect.At(.5f, 1, 78, 78, new(0, -8)), icon));
        face.Add(new SceneObject("Text", Rect.At(.5f, 0, Size - 16, 44, new(0, 10)), text));
        var payment = GiftButtons.Payment(56);
        payment.Object.Require<Rect>().AnchoredPosition = new(Size / 2 - 4, Size / 2 - 4);
        face.Add(payment.Object);
        var slider = Bars.Make("Time", Rect.At(.5f, 0, Size, 26, new(0, -32)), Looks.DarkTrack, Looks.GreenFill);
        // The bar hangs on the root, not on the face, so the press effect, which acts on the face,
        // doesn't touch it. The offset of -32 puts it below the button, in the gap of 62 between
        // two rows.
        root.Add(slider.Object);
        return panel.Add(new UiOfferResourcesButtonView { root = root, button = button, icon = icon, text = text, payment = payment, slider = slider });
    });

    public static readonly Template<UiRewardedKeepsButtonView> Warehouse = new(nameof(UiRewardedKeepsButtonView), static () =>
    {
        var (panel, root, button, face) = MakeButton("Piles", TabStops.Piles, 1);
        root.Add(Pops.OnShow(root.Require<Rect>()));
        face.Add(new SceneObject("Icon", Rect.Filling(8, 6, 8, 12), Icons.Of(new ModelPicture(static () => TradeBuildings.Warehouse[1]))));
        return panel.Add(new UiRewardedKeepsButtonView { root = root, buttonSelect = button });
    });

    private static (SceneObject Panel, SceneObject Root, Button Button, SceneObject Face) MakeButton(string name, TabStops order, int row)
    {
        // Row 0 lies 30 above the middle of the left edge, and row 1 at 30 - (132 + 62) = -164.
        var panel = new SceneObject(name, Rect.At(0, .5f, Size, Size, new(Edge, 30 - row * (Size + 62))), new Canvas { TabOrder = (int)order });
        var root = panel.Add(new SceneObject("Root", Rect.Filling()));
        var (button, face) = Buttons.Make("Button", Rect.Filling(), Looks.Gold.Face);
        root.Add(button.Object);
        return (panel, root, button, face);
    }
}
