using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows.Kit;

/// <summary>The window of one gift: what it is lies in a hollow, and below that stand the two golden buttons.</summary>
public sealed class GiftFrame
{
    /// <summary>Of the hollow.</summary>
    public const float Width = 600;

    private const float ButtonWidth = 360, ButtonHeight = 142;

    /// <param name="height">Of the hollow.</param>
    /// <param name="take">The key of the words on both buttons.</param>
    public GiftFrame(float height, string take)
    {
        Window = new WindowFrame(Width + 80, height + ButtonHeight + 150, Title);
        Hollow = Window.Content.Add(new SceneObject("Gift", Rect.At(.5f, 1, Width, height), new Image(Looks.Hollow)));
        (Advert, Ticket) = GiftButtons.Add(Window.Content, static () => Rect.At(.5f, 0, ButtonWidth, ButtonHeight), () => Texts.Light().Says(take));
    }

    public WindowFrame Window { get; }

    public Label Title { get; } = Texts.Title();

    public SceneObject Hollow { get; }

    public ButtonRewardSmart Advert { get; }

    public Button Ticket { get; }
}
