using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>Lists what to draw for a canvas. Where another canvas lies between its items, the list is split.</summary>
internal sealed class PaintPass(Canvas canvas)
{
    private readonly List<Piece> _pieces = [];
    private readonly List<Painting> _paintings = [];
    private bool _hasLivePicture;

    /// <summary>Items of the canvas itself, or another canvas that lies between them.</summary>
    /// <param name="Place">From the space of the inner canvas's parent to this canvas.</param>
    internal readonly record struct Piece(Painting? Own, Canvas? Inner, Matrix3x2 Place, float Alpha);

    /// <summary>From back to front; never empty after a run.</summary>
    public List<Piece> Pieces => _pieces;

    /// <summary>Marks the paintings as changed if they show the picture of a camera, which changes in every frame.</summary>
    public void Refresh()
    {
        if (_hasLivePicture)
            RaiseVersions();
    }

    public void Run()
    {
        _hasLivePicture = false;
        _pieces.Clear();
        foreach (var painting in _paintings)
            painting.List.Clear();
        AddContent(canvas.Object, Matrix3x2.Identity, 1, isGrey: false);
        if (_pieces.Count == 0)
            AddPiece();
        RaiseVersions();
    }

    private void AddTree(SceneObject at, in Matrix3x2 parentPlace, float alpha, bool isGrey)
    {
        if (at.Rect is not { IsLive: true } rect)
            return;
        if (rect.Canvas is { } inner && rect.Painter == inner)
        {
            _pieces.Add(new Piece(null, inner, parentPlace, alpha));
            return;
        }
        alpha *= at.Get<Group>()?.Alpha ?? 1;
        if (alpha > 0 && rect.Canvas is not { IsVisible: false })
            AddContent(at, Flat.Local(at.Transform) * parentPlace, alpha, isGrey);
    }

    /// <summary>Adds an object's own graphics and everything below it.</summary>
    private void AddContent(SceneObject at, in Matrix3x2 place, float alpha, bool isGrey)
    {
        isGrey |= at.Get<Widget>() is { GreysOut: true, IsInteractable: false } or { IsGrey: true };
        var area = at.Rect!.Local;
        var item = new PaintItem(null, Flat.FromUpperLeft(area) * place * Flat.Flip, area.Size, alpha, isGrey);
        Mask? mask = null;
        for (int i = 0; i < at.Components.Count; i++)
        {
            var component = at.Components[i];
            if (!component.IsLive)
                continue;
            if (component is Graphic { Tint.A: > 0 })
                Add(item with { Source = component });
            mask ??= component as Mask;
            _hasLivePicture |= component is Image { Picture: LivePicture };
        }
        if (mask is not null)
            Add(item with { Source = mask });
        for (int i = 0; i < at.Children.Count; i++)
            AddTree(at.Children[i], place, alpha, isGrey);
        // An item without a source ends the mask.
        if (mask is not null)
            Add(default);
    }

    /// <summary>Adds an item in front of the others. After another canvas, it begins a new piece.</summary>
    private void Add(in PaintItem item) => (_pieces is [.., { Own: { } own }] ? own : AddPiece()).List.Add(item);

    private Painting AddPiece()
    {
        int own = 0;
        foreach (var piece in _pieces)
            own += piece.Own is null ? 0 : 1;
        if (own == _paintings.Count)
            _paintings.Add(new Painting());
        _pieces.Add(new Piece(_paintings[own], null, default, 1));
        return _paintings[own];
    }

    private void RaiseVersions()
    {
        foreach (var painting in _paintings)
            painting.Version++;
    }
}
