using Keepshore.Engine.Objects;

namespace Keepshore.Game.Buildings;

/// <summary>A place on the ground that answers to whoever stands in it.</summary>
public sealed class TriggerZone : Component;
