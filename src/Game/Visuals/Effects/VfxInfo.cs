using Keepshore.Engine.Objects;

namespace Keepshore.Game.Visuals.Effects;

/// <summary>An effect that is asked for by its name.</summary>
/// <param name="InitCapacity">Copies that a level keeps ready.</param>
public sealed record VfxInfo(string Name, Template<VfxView> Template, int InitCapacity)
{
    /// <summary>Where the assets keep them.</summary>
    public const string Folder = "Game/Vfx";
}
