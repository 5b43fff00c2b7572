/*
 * Checks the link between scene objects and their entities: creation, destruction from either
 * side, component data and the handlers of UI views. A test builds its objects in an EcsWorld, and
 * the work left to systems takes effect at Step. The helper handler and component write to _calls,
 * while _logged collects the text of log entries, so both content and order can be compared.
 */
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ecs.Views.Handlers;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Ui;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Ecs;

public sealed class EntityViewTests : IDisposable
{
    private readonly List<string> _calls = [];
    private readonly List<string> _logged = [];
    private readonly EcsWorld _world;

    public EntityViewTests()
    {
        _world = new EcsWorld(bind =>
        {
            // The list is bound as a service so that SignHandler, created by the container, writes
            // to the one the tests read.
            bind.Instance(_calls);
            bind.BindGameEntityViewHandler<SignHandler, Sign>();
            bind.Single<ViewsAddedReactiveSystem>();
            bind.Single<WorldObjectInitializeSystem>();
        });
        _world.Loop.Log.Entries.Subscribe(entry => _logged.Add(entry.Text));
    }

    [Fact]
    public void ABuildingAndItsEntityAreDestroyedTogether()
    {
        var (first, second) = (AddBuilding(), AddBuilding());
        Assert.Same(first.Object.Get<OcCastle>(), first.Entity.Castle.Data);

        first.Entity.IsDestroyed = true;
        // The two directions differ in timing: destroying the object flags its entity at once,
        // before any step, while a flagged entity takes its object along during the step.
        second.Object.Destroy();
        Assert.True(second.Entity.IsDestroyed);
        _world.Step();
        Assert.True(first.IsGone);
        Assert.Equal(0, _world.Game.Count);

        BuildingView AddBuilding()
        {
            var building = new BuildingView();
            _world.Loop.Scene.Add(new SceneObject("castle", building, new OcCastle()));
            building.CreateEntity(_world.Game, _world.Services);
            return building;
        }
    }

    [Fact]
    public void ANewHeroMayReplaceTheOldOneWithinAStep()
    {
        var old = _world.AddHero();
        old.Object.Destroy();
        var hero = _world.AddHero();
        // The old hero's entity has not been through a step yet, so the new one has to take over
        // as the player at once. The check after Step makes sure that cleaning up the old entity
        // doesn't clear the new player.
        Assert.Same(hero.Entity, _world.Game.PlayerEntity);
        _world.Step();
        Assert.Same(hero, _world.Game.PlayerEntity!.CharacterView.Value);
    }

    [Fact]
    public void APlacedObjectGetsItsComponentsInOrder()
    {
        var chest = new CollectableObject { autoDestroy = false };
        var role = new Role(_calls);
        _world.Loop.Scene.Add(new SceneObject("chest", chest, role) { IsActive = false });
        chest.components = [role];
        chest.destroyWhenPlayerStayTime.enabled = true;
        chest.onEntityCreateEvents = () => _calls.Add("created");
        chest.onEntityDestroyEvents = () => _calls.Add("destroyed");
        _world.Place(chest);

        var entity = role.Entity;
        Assert.Same(chest.Transform, entity.Transform.Value);
        Assert.Same(chest.destroyWhenPlayerStayTime.values, entity.DestroyWhenPlayerStayTime.Values);
        Assert.False(entity.HasGiveItemOnDestroy);
        Assert.False(chest.TryGetComponentValue<GiveItemOnDestroyValues>(out _));

        entity.IsDestroyed = true;
        _world.Step();
        // Role sees the timer in its Init, so enabled components are on the entity before the
        // object's own ones start, and the created event follows. All this happens although the
        // object is inactive. With autoDestroy off, the object outlives its entity.
        Assert.Equal(["role with timer", "created", "destroyed"], _calls);
        Assert.False(chest.IsGone);
    }

    [Fact]
    public void AComponentOwnedByAnObjectIsNeverReused()
    {
        var zone = new OcDynamicCameraZone { component = { TriggerZone = new TriggerZone() } };
        var entity = _world.Game.CreateEntity();
        zone.SetEntity(entity);
        Assert.Same(zone.component, entity.DynamicCameraZone);
        entity.RemoveDynamicCameraZone();
        // Create could hand out a component that was removed earlier. If it returned this one,
        // another entity would write into the zone's own data.
        Assert.NotSame(zone.component, entity.Create<DynamicCameraZoneComponent>(GameComponentsLookup.DynamicCameraZone));
    }

    [Fact]
    public void EachViewOfALivingEntityGetsItsHandler()
    {
        var living = _world.Game.CreateEntity();
        var destroyed = _world.Game.CreateEntity();
        living.AddUiViews([new Sign("a"), new UiView(), new Sign("b")]);
        destroyed.AddUiViews([new Sign("c")]);
        destroyed.IsDestroyed = true;
        _world.Step();
        // The plain UiView has no handler: it is logged and skipped, and the sign after it is
        // still handled. The destroyed entity's sign gives neither a call nor a log entry.
        Assert.Equal(["a of 0", "b of 0"], _calls);
        Assert.Equal(["[ViewsAddedReactiveSystem] No view factory: UiView"], _logged);

        _logged.Clear();
        // An entity from the wrong context leads to a log entry, not an exception.
        _world.Services.Get<IEntityViewHandler>(typeof(Sign)).Initialize(_world.Contexts.Offer.CreateEntity(), new Sign("d"));
        Assert.Equal(["[IEntityViewHandler] Cannot cast 'OfferEntity' to 'GameEntity'"], _logged);
    }

    public void Dispose() => _world.Dispose();

    private sealed class Sign(string text) : UiView
    {
        public string Text => text;
    }

    private sealed class SignHandler(List<string> calls) : AGameEntityViewHandler<Sign>
    {
        public override void Initialize(GameEntity entity, Sign view) => calls.Add($"{view.Text} of {entity.CreationIndex}");
    }

    private sealed class Role(List<string> calls) : ObjectComponent
    {
        protected override void Init() => calls.Add(Entity.HasDestroyWhenPlayerStayTime ? "role with timer" : "role alone");
    }
}
