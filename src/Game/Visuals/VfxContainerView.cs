using Keepshore.Engine.Objects;

namespace Keepshore.Game.Visuals;

/// <summary>Where effects hang on a character.</summary>
public sealed class VfxContainerView : Component;
