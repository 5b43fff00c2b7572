using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>All live models of the scene, grouped by the solid that they show.</summary>
internal sealed class FigureSet : IDisposable
{
    /// <summary>Frames for which a solid that nothing shows stays in the graphics card's memory.</summary>
    private const int Patience = 600;

    private readonly LiveSet<Model> _models;
    private readonly Dictionary<Model, Figure> _figures = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Solid, FigureGroup> _bySolid = new(ReferenceEqualityComparer.Instance);
    private readonly List<Figure> _changed = [];
    private int _frame;

    public FigureSet(Scene scene)
    {
        _models = scene.Live<Model>();
        _models.Added += Add;
        _models.Removed += Remove;
        foreach (var model in _models)
            Add(model);
    }

    /// <summary>Small solids first: they hide much of the large ones, which need not be painted there.</summary>
    public List<FigureGroup> Groups { get; } = [];

    /// <summary>Where shadows of what stands still came, went or moved, until somebody clears it.</summary>
    public List<Bounds> ChangedShadows { get; } = [];

    /// <summary>What is kept of a live model.</summary>
    public Figure? Find(Model model) => _figures.GetValueOrDefault(model);

    /// <summary>Once a frame, before the passes.</summary>
    public void Refresh()
    {
        foreach (var group in Groups)
        {
            foreach (var figure in group.Figures)
            {
                Refresh(figure);
                if (figure.Model.Solid != group.Solid)
                    _changed.Add(figure);
            }
        }
        foreach (var figure in _changed)
        {
            figure.Group!.Remove(figure);
            figure.Forget();
            Refresh(figure);
            GroupOf(figure.Model.Solid).Add(figure);
        }
        _changed.Clear();
        if (++_frame % Patience == 0)
            Forget();
    }

    /// <summary>Also for solids that no model shows.</summary>
    public FigureGroup GroupOf(Solid solid)
    {
        if (_bySolid.TryGetValue(solid, out var group))
        {
            group.Used = _frame;
            return group;
        }
        group = new FigureGroup(solid) { Used = _frame };
        _bySolid.Add(solid, group);
        float size = solid.Bounds.Size.LengthSquared();
        int place = Groups.FindIndex(other => other.Solid.Bounds.Size.LengthSquared() > size);
        Groups.Insert(place < 0 ? Groups.Count : place, group);
        return group;
    }

    public void Dispose()
    {
        _models.Added -= Add;
        _models.Removed -= Remove;
        foreach (var group in Groups)
            group.Dispose();
    }

    private void Add(Model model)
    {
        var figure = new Figure(model);
        _figures.Add(model, figure);
        GroupOf(model.Solid).Add(figure);
    }

    private void Remove(Model model)
    {
        if (_figures.Remove(model, out var figure))
        {
            figure.Group!.Remove(figure);
            NoteShadow(figure);
        }
    }

    private void Forget()
    {
        for (int i = Groups.Count - 1; i >= 0; i--)
        {
            var group = Groups[i];
            if (group.Figures.Count > 0)
                group.Used = _frame;
            if (_frame - group.Used < Patience)
                continue;
            Groups.RemoveAt(i);
            _bySolid.Remove(group.Solid);
            group.Dispose();
        }
    }

    private void Refresh(Figure figure)
    {
        var (box, radius) = (figure.Box, figure.Radius);
        if (!figure.Refresh() || !figure.Model.IsStill)
            return;
        if (radius > 0)
            ChangedShadows.Add(box);
        NoteShadow(figure);
    }

    private void NoteShadow(Figure figure)
    {
        if (figure.Model.IsStill && figure.Radius > 0)
            ChangedShadows.Add(figure.Box);
    }
}
