using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Atmospheres;

/// <summary>Light and haze of a level. Of several, the one that became live last counts.</summary>
public sealed class Atmosphere : Component
{
    /// <summary>Direction in which the sunlight travels.</summary>
    public Vector3 Sun { get; set; } = new(-.4f, -1, .75f);

    public Vector3 SunLight { get; set; } = new(.66f, .56f, .38f);

    /// <summary>Light on surfaces that face up.</summary>
    public Vector3 SkyLight { get; set; } = new(.52f, .58f, .70f);

    /// <summary>Light on surfaces that face down.</summary>
    public Vector3 GroundLight { get; set; } = new(.58f, .50f, .50f);

    /// <summary>Colour of the haze and of the background.</summary>
    public Colour Haze { get; set; } = 0x9EDBEC;

    /// <summary>Distance from the camera at which the haze begins, in metres.</summary>
    public float HazeStart { get; set; } = 42;

    /// <summary>Distance from the camera at which the haze would be complete without <see cref="HazeLimit"/>, in metres.</summary>
    public float HazeEnd { get; set; } = 150;

    /// <summary>Maximum share of haze.</summary>
    public float HazeLimit { get; set; } = .65f;
}
