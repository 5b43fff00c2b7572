using Keepshore.Engine.Animation;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Game.Construction.Unlocks;

/// <summary>Unlocks buildings whose plots have been cleared, and removes the resources that remain on the plot of an unlocked building.</summary>
public sealed class UnlockBuildingByDestroyResourcesSystem(
    GameContext context, SignalBus signals, IBuildingsController buildings, TweenSystem tweens, Lifetime lifetime)
    : IInitializeSystem, ILateUpdateSystem, ISetLoadedData
{
    /// <summary>Seconds in which resources disappear.</summary>
    private const float HideTime = 1;

    private readonly Group<GameEntity> _group
        = context.GetGroup(Matcher<GameEntity>.AllOf(GameMatcher.BuildingView, GameMatcher.UnlockBuildingByDestroyResources).AndNoneOf(GameMatcher.Destroyed));

    private bool _waitCheckUnlocked;

    public void Initialize()
    {
        signals.GetStream<SignalCollectedResourceDestroyGuid>().Subscribe(_ => _waitCheckUnlocked = true).TiedTo(lifetime);
        signals.GetStream<SignalBuildingActivate>().Subscribe(_ => _waitCheckUnlocked = true).TiedTo(lifetime);
    }

    public void SetLoadedData(GameDataVo data, bool useDefaultData) => _waitCheckUnlocked = true;

    public void LateUpdate()
    {
        if (!_waitCheckUnlocked)
            return;
        _waitCheckUnlocked = false;
        foreach (var entity in _group)
        {
            var building = entity.Building;
            if (!building.IsLocked)
                Clear(entity.UnlockBuildingByDestroyResources.Value, isSeen: false);
            else if (buildings.CheckUnlockBuilding(building))
                Clear(entity.UnlockBuildingByDestroyResources.Value, isSeen: true);
        }
    }

    private void Clear(OcUnlockBuildingByDestroyResources plot, bool isSeen)
    {
        foreach (var resource in plot.Resources.ToArray())
            Remove(resource.Object, isSeen);
        if (plot.hiddenDuringConstructionRoot is { IsGone: false } cover)
            Remove(cover, isSeen);
        plot.ShowLightingCuttingAreaRoot(false);
    }

    private void Remove(SceneObject item, bool isSeen)
    {
        if (!isSeen)
        {
            item.Destroy();
            return;
        }
        foreach (var animator in item.FindAll<Animator>())
            animator.SetTrigger(CollectedResource.Ends);
        tweens.RealDelay(HideTime, item.Destroy).TiedTo(item);
    }
}

/// <summary>Keeps a building locked until the resources on its plot are cleared.</summary>
public sealed class OcUnlockBuildingByDestroyResources(params IReadOnlyList<CollectedResource> resources) : ObjectComponent
{
    /// <summary>Number of all resources, including cleared ones.</summary>
    public int Count => resources.Count;

    /// <summary>The resources that still exist.</summary>
    public IEnumerable<CollectedResource> Resources => resources.Where(static resource => !resource.IsGone);

    public bool IsAllResourcesCollected => !Resources.Any(static resource => resource.CanCollect);

    /// <summary>What else grows on the plot. It disappears with the last resource.</summary>
    public SceneObject? hiddenDuringConstructionRoot { get; init; }

    /// <summary>A light round the plot, with the clips "show" and "hide". It is switched off at first.</summary>
    public OvroAnimator? lightingCuttingAreaOvroAnimator { get; init; }

    /// <summary>Lights the plot, and highlights the resources that have to be cleared, one after the other.</summary>
    public void ShowBacklight(bool value)
    {
        const float Step = .1f;
        ShowLightingCuttingAreaRoot(value);
        foreach (var (i, resource) in Resources.Index())
            resource.ShowBacklight(value, i * Step);
    }

    public void ShowLightingCuttingAreaRoot(bool value)
    {
        if (lightingCuttingAreaOvroAnimator is not { IsGone: false } light)
            return;
        if (value)
        {
            light.Object.IsActive = true;
            light.Play("show");
        }
        else
        {
            light.Play("hide", () => light.Object.IsActive = false);
        }
    }

    /// <summary>Clears the whole plot at once, as if the character had felled everything there.</summary>
    public void Clear(CharacterView? character)
    {
        foreach (var resource in Resources)
            resource.ApplyDamage(resource.CurrentHealth, character, isBaseTarget: true);
    }

    protected override void Init()
    {
        base.Init();
        Entity.AddUnlockBuildingByDestroyResources(this);
    }
}

/// <summary>The building is unlocked when the resources on its plot are cleared.</summary>
[Game(45)]
public sealed class UnlockBuildingByDestroyResourcesComponent : IEntityComponent
{
    public OcUnlockBuildingByDestroyResources Value = null!;
}
