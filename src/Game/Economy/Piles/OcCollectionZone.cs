using Keepshore.Engine.Objects;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Piles;

/// <summary>A pile of goods that characters take from and bring to.</summary>
public sealed class OcCollectionZone : Role<OcCollectionZone, BuildingCollectionZoneComponent>;

[Game(4)]
public sealed class BuildingCollectionZoneComponent : DataComponent<OcCollectionZone>;

/// <summary>Where the pieces of a pile lie.</summary>
public sealed class StockZone : Component;
