using Keepshore.Engine.Objects;

namespace Keepshore.Game.Economy;

/// <summary>Where the pieces of a pile lie.</summary>
public sealed class StockZone : Component;
