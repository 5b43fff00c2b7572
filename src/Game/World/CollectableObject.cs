using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.World;

/// <summary>A thing on the island that the hero collects by standing beside it for a while.</summary>
public sealed class CollectableObject : EntityPresent
{
    public readonly CpInit<SaveDestroyedMapGuidComponent, SaveDestroyedMapGuidValues> saveDestroyedMapGuid = new();
    public readonly CpInit<DestroyWhenPlayerStayTimeComponent, DestroyWhenPlayerStayTimeValues> destroyWhenPlayerStayTime = new();
    public EDropItemType dropItemType;
    public readonly CpInit<DropItemOnDestroyComponent, DropItemOnDestroyValues> dropCurrencyOnDestroy = new();
    public readonly CpInit<GiveItemOnDestroyComponent, GiveItemOnDestroyValues> giveItemOnDestroy = new();

    protected override void RegisterInitializers()
    {
        RegisterInitializer(saveDestroyedMapGuid);
        RegisterInitializer(destroyWhenPlayerStayTime);
        RegisterInitializer(dropCurrencyOnDestroy);
        RegisterInitializer(giveItemOnDestroy);
    }
}

/// <summary>How the author of a level means a thing to be collected.</summary>
public enum EDropItemType
{
    Drop = 0,
    Give = 1,
}

/// <summary>Gives every object placed in the level its entity.</summary>
public sealed class WorldObjectInitializeSystem(GameContext context) : ISceneDataLoad
{
    public void SetSceneData(SceneLoadedDto sceneData)
    {
        foreach (var present in sceneData.entityPresents ?? [])
            present.Link(context.CreateEntity());
    }
}
