using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>The building where the hero is upgraded.</summary>
public sealed class OcCharacterUpgrade : Role<OcCharacterUpgrade, BuildingCharacterUpgradeComponent>;

[Game(3)]
public sealed class BuildingCharacterUpgradeComponent : DataComponent<OcCharacterUpgrade>;

/// <summary>Marks a building whose level is the level of its soldiers.</summary>
public sealed class OcBuildingCharacterLevel : Role<OcBuildingCharacterLevel, BuildingCharacterLevelComponent>;

[Game(2)]
public sealed class BuildingCharacterLevelComponent : DataComponent<OcBuildingCharacterLevel>;
