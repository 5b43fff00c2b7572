using Keepshore.Game.Ecs.Views;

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
