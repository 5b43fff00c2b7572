using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Another place for the hero to begin, once a building has reached a level.</summary>
public readonly record struct OverrideSpawnPointStruct(Transform? SpawnPoint, BuildingView? RequiredBuilding, int RequiredBuildingLevel)
{
    public bool IsValid() => SpawnPoint is not null && RequiredBuilding is not null;
}
