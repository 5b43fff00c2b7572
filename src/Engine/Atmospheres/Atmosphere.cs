using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Atmospheres;

/// <summary>Light, haze and sky of a level. The one that became live last holds.</summary>
public sealed class Atmosphere : Component
{
    /// <summary>The way the light goes.</summary>
    public Vector3 Sun { get; set; } = new(-.55f, -1, .42f);

    public Vector3 SunLight { get; set; } = new(.60f, .52f, .36f);

    /// <summary>Light on what looks up.</summary>
    public Vector3 SkyLight { get; set; } = new(.52f, .58f, .70f);

    /// <summary>Light on what looks down.</summary>
    public Vector3 GroundLight { get; set; } = new(.44f, .40f, .48f);

    public Colour Haze { get; set; } = 0x9EDBEC;

    /// <summary>How far from the eye the haze begins.</summary>
    public float HazeStart { get; set; } = 42;

    /// <summary>How far from the eye it is as thick as it gets.</summary>
    public float HazeEnd { get; set; } = 150;

    /// <summary>The share of haze at its thickest.</summary>
    public float HazeLimit { get; set; } = .65f;
}
