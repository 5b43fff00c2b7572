/*
 * Derives the size and offset of an icon and a text from the size of their cell, on enabling and
 * again on each resize between creation and destruction.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>Sizes the icon and the words of a cell with the cell.</summary>
public sealed class AdaptiveGridElement(Rect imageRectTransform, Rect textRectTransform) : Component
{
    protected override void OnCreated() => Object.Require<Rect>().Resized += Fit;

    protected override void OnEnabled() => Fit();

    protected override void OnDestroyed() => Object.Require<Rect>().Resized -= Fit;

    private void Fit()
    {
        var size = Object.Require<Rect>().Size;
        imageRectTransform.SizeDelta = new Vector2(size.X / 1.2f, size.Y / 1.6f);
        // Shifts the icon by an eighth of its own height: a cell 160 high gives an icon of 100 and
        // an offset of −12.5.
        imageRectTransform.AnchoredPosition = new Vector2(0, -size.Y / 1.6f * .125f);
        textRectTransform.SizeDelta = new Vector2(size.X / 1.2f, size.Y / 3);
        textRectTransform.AnchoredPosition = Vector2.Zero;
    }
}
