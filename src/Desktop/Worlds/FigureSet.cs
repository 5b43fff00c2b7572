using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Timing;

namespace Keepshore.Desktop.Worlds;

/// <summary>All live models of the scene, grouped by their solid.</summary>
internal sealed class FigureSet : IDisposable
{
    /// <summary>Frames between two searches for solids that are no longer used, which are removed from the graphics card's memory.</summary>
    private const int CleanupInterval = 600;

    /// <summary>Steps for which a thing has to rest before its exact shadow is drawn. A worker strikes a tree more often.</summary>
    private const int RestingSteps = 60;

    /// <summary>Steps between two frames from which on each shadow is exact at once: a fast script draws few frames.</summary>
    private const int FastSteps = 20;

    private readonly Clock _clock;
    private readonly LiveSet<Model> _models;
    private readonly Dictionary<Model, Figure> _figures = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Solid, FigureGroup> _bySolid = new(ReferenceEqualityComparer.Instance);
    private readonly List<Figure> _changed = [];
    private readonly List<Figure> _restless = [];
    private int _frame;
    private long _step;

    public FigureSet(Scene scene, Clock clock)
    {
        _clock = clock;
        _models = scene.Live<Model>();
        _models.Added += Add;
        _models.Removed += Remove;
        foreach (var model in _models)
            Add(model);
    }

    /// <summary>Small solids first: they hide much of the large ones, which then needn't be drawn there.</summary>
    public List<FigureGroup> Groups { get; } = [];

    /// <summary>The boxes in which models with a shadow have appeared, disappeared or changed. The shadow map clears the list.</summary>
    public List<Bounds> ChangedShadows { get; } = [];

    /// <summary>Returns the data of a live model, or null.</summary>
    public Figure? Find(Model model) => _figures.GetValueOrDefault(model);

    /// <summary>Adds the models on and below an object to a list. They are collected in each frame, since the things that a person holds change.</summary>
    public void Gather(View view, SceneObject part, DrawList draws)
    {
        if (!view.Layers.Overlap(part.Layer))
            return;
        for (int i = 0; i < part.Components.Count; i++)
        {
            if (part.Components[i] is not Model model || Find(model) is not { Group: { } group } figure)
                continue;
            draws.Add(figure.Instance);
            draws.Close(group);
        }
        for (int i = 0; i < part.Children.Count; i++)
            Gather(view, part.Children[i], draws);
    }

    /// <summary>Updates the data of all models. Called once per frame, before the passes.</summary>
    public void Refresh()
    {
        foreach (var group in Groups)
        {
            foreach (var figure in group.Figures)
            {
                if (figure.Model.Solid != group.Solid)
                    _changed.Add(figure);
                else if (figure.Refresh() && figure.Model.CastsShadow)
                    NoteMove(figure);
            }
        }
        foreach (var figure in _changed)
        {
            figure.Group!.Remove(figure);
            figure.Invalidate();
            figure.Refresh();
            RedrawShadow(figure);
            GroupOf(figure.Model.Solid).Add(figure);
        }
        _changed.Clear();
        bool isFast = _clock.Step - _step >= FastSteps;
        _step = _clock.Step;
        for (int i = _restless.Count - 1; i >= 0; i--)
        {
            var figure = _restless[i];
            if (!isFast && _step - figure.MovedAt < RestingSteps)
                continue;
            _restless.RemoveAt(i);
            figure.MovedAt = null;
            RedrawShadow(figure);
        }
        if (++_frame % CleanupInterval == 0)
            FreeUnused();
    }

    /// <summary>Returns the group of a solid, even if no model shows it.</summary>
    public FigureGroup GroupOf(Solid solid)
    {
        if (_bySolid.TryGetValue(solid, out var group))
        {
            group.LastUsed = _frame;
            return group;
        }
        group = new FigureGroup(solid) { LastUsed = _frame };
        _bySolid.Add(solid, group);
        float size = solid.Bounds.Size.LengthSquared();
        int index = Groups.FindIndex(other => other.Solid.Bounds.Size.LengthSquared() > size);
        Groups.Insert(index < 0 ? Groups.Count : index, group);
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
            _restless.Remove(figure);
            if (figure.Shadow is { } shadow)
                ChangedShadows.Add(shadow);
        }
    }

    private void FreeUnused()
    {
        for (int i = Groups.Count - 1; i >= 0; i--)
        {
            var group = Groups[i];
            if (group.Figures.Count > 0)
                group.LastUsed = _frame;
            if (_frame - group.LastUsed < CleanupInterval)
                continue;
            Groups.RemoveAt(i);
            _bySolid.Remove(group.Solid);
            group.Dispose();
        }
    }

    /// <summary>
    /// Redraws the shadow of a thing that has moved, unless it only sways: each blow of a worker would otherwise take the time of many frames.
    /// </summary>
    private void NoteMove(Figure figure)
    {
        bool suitsShadow = figure.SuitsShadow;
        if (figure.Shadow is not null)
        {
            if (figure.MovedAt is null)
                _restless.Add(figure);
            figure.MovedAt = _clock.Step;
        }
        if (!suitsShadow)
            RedrawShadow(figure);
    }

    private void RedrawShadow(Figure figure)
    {
        if (!figure.Model.CastsShadow)
            return;
        if (figure.Shadow is { } old)
            ChangedShadows.Add(old);
        figure.Shadow = figure.Radius > 0 ? figure.Box : null;
        if (figure.Shadow is { } shadow)
            ChangedShadows.Add(shadow);
    }
}
