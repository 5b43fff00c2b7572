using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>The renderer's data for one model.</summary>
internal sealed class Figure(Model model)
{
    private Instance _instance;
    private int _version = -1;

    public Model Model => model;
    public FigureGroup? Group { get; set; }

    /// <summary>Its index in the list of its group.</summary>
    public int Index { get; set; }

    public Vector3 Centre { get; private set; }
    public float Radius { get; private set; }

    /// <summary>The box around it in world space.</summary>
    public Bounds Box { get; private set; }

    public ref readonly Instance Instance => ref _instance;

    public bool IsSeen(View view, Layers layers) => layers.Overlap(model.Object.Layer) && view.Sees(Centre, Radius) && view.Sees(Box);

    /// <summary>Copies the model's current transform, glow and tint. Returns whether the transform has changed.</summary>
    public bool Refresh()
    {
        bool moved = _version != model.Transform.Version;
        if (moved)
        {
            ref readonly var world = ref model.Transform.World;
            _version = model.Transform.Version;
            _instance = new Instance(world);
            (Centre, Radius) = model.Ball;
            Box = model.Solid.Bounds.Placed(world);
        }
        _instance.Glow = model.Glow;
        _instance.Tint = model.Tint;
        return moved;
    }

    /// <summary>Makes the next refresh count as a change of the transform.</summary>
    public void Invalidate() => _version = -1;
}
