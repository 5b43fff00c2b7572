using Keepshore.Content.Models.Goods;
using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes icons from pictures, and holds the pictures that many windows show.</summary>
public static class Icons
{
    public static readonly ModelPicture Coin = new(static () => Pieces.Coin), Star = new(static () => Pieces.Star), Ticket = new(static () => Pieces.Ticket);

    /// <summary>Makes an image that keeps the proportions of its picture and lets presses through.</summary>
    public static Image Of(Picture? picture) => new(picture) { KeepsProportions = true, StopsPresses = false };
}
