using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>Marks a building whose level is the level of its soldiers.</summary>
public sealed class OcBuildingCharacterLevel : Role<OcBuildingCharacterLevel, BuildingCharacterLevelComponent>;

[Game(2)]
public sealed class BuildingCharacterLevelComponent : DataComponent<OcBuildingCharacterLevel>;
