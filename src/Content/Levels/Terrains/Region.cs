using Keepshore.Engine.Solids;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>A part of an island with its own grass.</summary>
public sealed record Region(Round Shape, Colour Grass, Colour Patch);
