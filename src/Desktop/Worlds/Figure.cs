using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>The renderer's data for one model.</summary>
internal sealed class Figure(Model model)
{
    /// <summary>Depth below its place from which a restless thing casts its shadow, in metres.</summary>
    private const float RestlessDepth = .5f;

    /// <summary>Distance that a side of its box may move before the shadow is drawn again, in metres.</summary>
    private const float Sway = 1.2f;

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

    /// <summary>The box around it when its shadow was drawn last. Null while it has none.</summary>
    public Bounds? Shadow { get; set; }

    /// <summary>The step of the last frame in which it moved. Null while its shadow is exact.</summary>
    public long? MovedAt { get; set; }

    /// <summary>
    /// What casts its shadow. While it moves, the shadow may be a little old. It comes from lower down then, so that it doesn't darken the thing itself.
    /// </summary>
    public Instance Caster => MovedAt is null ? _instance : _instance with { Y = _instance.Y - new Vector4(0, 0, 0, RestlessDepth) };

    /// <summary>Whether the last shadow still suits a thing that sways or trembles.</summary>
    public bool SuitsShadow => Shadow is { } old && MovedAt is not null && Box.Max.Y > old.Max.Y - RestlessDepth
        && Vector3.Clamp(Box.Min, old.Min - new Vector3(Sway), old.Min + new Vector3(Sway)) == Box.Min
        && Vector3.Clamp(Box.Max, old.Max - new Vector3(Sway), old.Max + new Vector3(Sway)) == Box.Max;

    /// <summary>Whether no shadow falls on it, and the heights in the shadow map for which this was found.</summary>
    public bool IsInSun { get; set; }
    public int SunVersion { get; set; } = -1;

    public bool IsSeen(View view, Layers layers) => layers.Overlap(model.Object.Layer) && view.Sees(Centre, Radius) && view.Sees(Box);

    /// <summary>Copies the model's current transform, glow and tint. Returns whether the transform has changed.</summary>
    public bool Refresh()
    {
        bool moved = _version != model.Transform.Version;
        if (moved)
        {
            ref readonly var world = ref model.Transform.World;
            (_version, SunVersion) = (model.Transform.Version, -1);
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
