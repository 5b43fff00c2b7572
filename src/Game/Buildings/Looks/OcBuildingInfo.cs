using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings.Looks;

/// <summary>What a building tells about itself when the hero comes near.</summary>
public sealed class OcBuildingInfo : Role<OcBuildingInfo, BuildingInfoComponent>;

[Game(5)]
public sealed class BuildingInfoComponent : DataComponent<OcBuildingInfo>;
