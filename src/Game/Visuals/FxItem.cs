using Keepshore.Engine.Objects;

namespace Keepshore.Game.Visuals;

/// <summary>Marks an effect that belongs to a pool and outlives whoever bears it.</summary>
public sealed class FxItem : Component;
