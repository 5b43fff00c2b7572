using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Inventory.Finds;

/// <summary>An object that the hero collects by staying near it for a while.</summary>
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

/// <summary>How the player gets the contents of an object. It is only a note in the level: the object's features decide.</summary>
public enum EDropItemType
{
    Drop = 0,
    Give = 1,
}

/// <summary>Creates an entity for each <see cref="EntityPresent"/> of the level.</summary>
public sealed class WorldObjectInitializeSystem(GameContext context) : ISceneDataLoad
{
    public void SetSceneData(SceneLoadedDto sceneData)
    {
        foreach (var present in sceneData.entityPresents)
            present.Link(context.CreateEntity());
    }
}
