using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>What the renderer keeps of one model.</summary>
internal sealed class Figure(Model model)
{
    private Instance _instance;
    private int _version = -1;

    public Model Model => model;

    public FigureGroup? Group { get; set; }

    /// <summary>The place in its group's list.</summary>
    public int Index { get; set; }

    public Vector3 Centre { get; private set; }

    public float Radius { get; private set; }

    /// <summary>The box in the world that holds it.</summary>
    public Bounds Box { get; private set; }

    public ref readonly Instance Instance => ref _instance;

    public bool IsSeen(View view, Layers layers) => layers.Overlap(model.Object.Layer) && view.Sees(Centre, Radius);

    /// <summary>Takes the model's place and colours as they are now; true when the place changed.</summary>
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

    /// <summary>The next refresh counts as a move.</summary>
    public void Forget() => _version = -1;
}
