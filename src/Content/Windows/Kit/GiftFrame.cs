using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Adverts;

namespace Keepshore.Content.Windows.Kit;

/// <summary>The window of one gift: the gift in a hollow, and below it the button for a ticket or an advert.</summary>
public sealed class GiftFrame
{
    public const float HollowWidth = 600;

    private const float ButtonWidth = 360, ButtonHeight = 142;

    /// <param name="height">Height of the hollow, in units of the canvas.</param>
    /// <param name="take">Key of the caption of both buttons.</param>
    public GiftFrame(float height, string take = GiftButtons.Take)
    {
        Window = new WindowFrame(HollowWidth + 80, height + ButtonHeight + 150 + GiftButtons.RoomForLine, Title);
        Hollow = Window.Content.Add(new SceneObject("Gift", Rect.At(.5f, 1, HollowWidth, height), new Image(Looks.Hollow)));
        (Advert, Ticket) = GiftButtons.Add(Window.Content, static () => Rect.At(.5f, 0, ButtonWidth, ButtonHeight, new(0, GiftButtons.RoomForLine)),
            () => Texts.Light().Says(take));
        GiftButtons.Explain(Advert, Ticket, HollowWidth);
    }

    public WindowFrame Window { get; }
    public Label Title { get; } = Texts.Title();
    public SceneObject Hollow { get; }
    public ButtonRewardSmart Advert { get; }
    public Button Ticket { get; }
}
