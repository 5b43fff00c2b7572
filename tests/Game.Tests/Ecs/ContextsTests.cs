/*
 * Pins down what the game's systems rely on in the entity contexts: component indices, lookup by
 * guid and category, change events and the copying of entities. Tests that need entities use a
 * private Contexts object, which is new for each test because xUnit builds the class anew. Events
 * and cleanup don't run by themselves here, so a test changes entities first and then calls Update
 * or Cleanup to see the effect.
 */
using Keepshore.Engine.Entities;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Trade;
using Xunit;

namespace Keepshore.Game.Tests.Ecs;

public sealed class ContextsTests
{
    private readonly Contexts _contexts = new();

    /// <summary>
    /// A name's position in the list is its component index, counted from 0, so inserting or moving
    /// a name shifts the ones after it. Destroyed, for example, is at 3 in Attribute, 10 in Buff
    /// and 17 in Offer, which means an index is valid only with the lookup of its own context.
    /// </summary>
    [Theory]
    [InlineData("Attribute", "AttributeDestroyedListener ObjectDamage Player Destroyed")]
    [InlineData("Buff", "AnyAppliedListener BuffDestroyedListener DurationListener BuffType Duration Applied Singleton WaitVfx Vfx Loaded Destroyed")]
    [InlineData("Game",
        "Ballista BuildingAttack BuildingCharacterLevel BuildingCharacterUpgrade BuildingCollectionZone BuildingInfo BuildingSquadRepair BuildingTarget "
        + "BuildingView BuildingWeaponSelector BuildTrigger Cashier Castle CastleExpandMain CastleMainLevel Counter ForgeZone HireRecruits "
        + "InteractiveObjectExtendProcess OpenIsland OverrideInteractiveObjects ProduceZone ProductionAdvancedCharacter ProductionCharacter "
        + "ProductionCounterTraderBot ProductionCurrency ProductionResourcesBot ProductionResourcesTransportBot ProductionSellerBot ProductionTraderBot "
        + "ResourceConverter ResourceExchanger ResourceRecipes ResourcesDestroyByLevelUp ResourcesDispose RwBotHiring RwCard RwChest RwWeapon "
        + "SetBotAllowedResourcesFromBuildingLevel SetBotDamageFromBuildingLevel SetBotPurchaseMultFromBuildingLevel TownHall TradeTent UnitUpgrade "
        + "UnlockBuildingByDestroyResources UnlockByCastleLevelUp UpgradeByCastleLevelUp UpgradeTrigger Warehouse WeaponTarget CharacterCounterTrader "
        + "CharacterResourceHarvest CharacterResourceTransporter CharacterSeller CharacterTrader CharacterView CharacterWeaponSelect Player Transform UiViews "
        + "VfxContainer DestroyWhenPlayerStayTime DropItemOnDestroy DynamicCameraZone GiveItemOnDestroy SaveDestroyedMapGuid CurrenciesExchange Destroyed "
        + "GameDestroyedListener")]
    [InlineData("Offer",
        "AnyActiveListener AnyActiveRemovedListener AnyOpenListener AnyOpenRemovedListener AnyStartTimeListener Active Category New Purchased Open Static "
        + "WaitShow Guid Priority Settings StartTime TimeReminder Destroyed OfferDestroyedListener OpenListener OpenRemovedListener TimeReminderListener")]
    public void ComponentsHaveFixedIndices(string context, string components)
        => Assert.Equal(components.Split(' '), _contexts.AllContexts.Single(c => c.Info.Name == context).Info.ComponentNames);

    [Fact]
    public void AComponentClassHasAnIndexInItsContexts()
    {
        // Counter is the sixteenth name in the Game list above, hence 15. A type without an index
        // in the context gives -1.
        Assert.Equal(15, GameComponentsLookup.GetComponentIndex(new CounterComponent()));
        Assert.Equal(-1, AttributeComponentsLookup.GetComponentIndex(typeof(AAttributeComponent)));
        Assert.Equal("AllOf(Counter)", GameMatcher.Counter.ToString());
        Assert.Equal(OfferComponentsLookup.Destroyed, OfferComponentsLookup.GetComponentIndex(typeof(DestroyedComponent)));
    }

    [Fact]
    public void EachLevelHasItsOwnContexts()
    {
        var first = Contexts.CreateSharedInstance();
        var second = Contexts.CreateSharedInstance();
        // The latest call wins: it replaces the static instance and shares no context with the
        // earlier one.
        Assert.Same(second, Contexts.SharedInstance);
        Assert.Empty(first.AllContexts.Intersect(second.AllContexts));
    }

    [Fact]
    public void OffersAreFoundByGuidAndCategory()
    {
        // The set is fetched while empty and not fetched again; the later assertions rely on it
        // being live and following changes to the entities.
        var daily = _contexts.Offer.GetEntitiesWithCategory("daily");
        Assert.Empty(daily);
        var offer = _contexts.Offer.CreateEntity();
        offer.AddGuid("starter");
        offer.AddCategory("daily");
        Assert.Equal([offer], daily);
        Assert.Same(offer, _contexts.Offer.GetEntityWithGuid("starter"));

        // IsDestroyed only marks the offer, which can still be found by category until Cleanup
        // removes it from both indexes.
        offer.IsDestroyed = true;
        Assert.Equal([offer], daily);
        new OfferCleanupSystems(_contexts.Offer).Cleanup();
        Assert.Empty(daily);
        Assert.Null(_contexts.Offer.GetEntityWithGuid("starter"));
    }

    [Fact]
    public void ListenersOfOffersAreNotifiedOncePerUpdate()
    {
        var calls = new List<string>();
        var events = new OfferEventSystems(_contexts.Offer);
        _contexts.Offer.IsStatic = true;
        var listener = _contexts.Offer.StaticEntity!;
        // No offer is active yet, so of the two handlers invoked on subscribing, only the one for
        // removal has something to report.
        listener.SubscribeAnyActive(_ => calls.Add("active"), invokeOnSubscribe: true);
        listener.SubscribeAnyActiveRemoved(_ => calls.Add("not active"), invokeOnSubscribe: true);
        listener.SubscribeAnyOpen(_ => calls.Add("open"));
        listener.SubscribeAnyOpenRemoved(_ => calls.Add("closed"));
        listener.SubscribeAnyStartTime((_, seconds) => calls.Add($"from {seconds}"));
        Assert.Equal(["not active"], calls);

        var offer = _contexts.Offer.CreateEntity();
        var other = _contexts.Offer.CreateEntity();
        offer.SubscribeOpen(_ => calls.Add("own open"));
        other.SubscribeOpenRemoved(_ => calls.Add("own closed"));
        offer.SubscribeTimeReminder((_, seconds) => calls.Add($"{seconds} left"));
        calls.Clear();
        offer.IsOpen = other.IsOpen = offer.IsActive = true;
        other.IsOpen = false;
        offer.ReplaceTimeReminder(5);
        offer.ReplaceTimeReminder(4);
        offer.AddStartTime(9);
        events.Update();
        // Notifications follow the order of the event systems, not that of the changes: the start
        // time was set last but is reported second. Only the state at Update counts, so the
        // reminder set to 5 and then 4 gives just "4 left", and the other offer, opened and closed
        // again, is reported as closed only.
        Assert.Equal(["active", "from 9", "4 left", "own closed", "closed", "own open", "open"], calls);

        calls.Clear();
        // Replacing a value with an equal one still counts as a change.
        offer.ReplaceTimeReminder(4);
        events.Update();
        Assert.Equal(["4 left"], calls);
    }

    [Fact]
    public void ACopiedBuffHasItsOwnListOfEffectsAndIsNotOverwritten()
    {
        var buff = _contexts.Buff.CreateEntity();
        buff.AddBuffType(EBuffType.IncreaseObjectDamage);
        buff.AddDuration(3.5f);
        buff.AddVfx([new MemoryStream()]);
        buff.IsApplied = true;
        buff.SubscribeDuration((_, _) => { });
        // The indices asked for run over the whole Buff context, listeners included, yet the
        // listener isn't carried over, so the copy has no subscribers of the source.
        var copy = _contexts.Buff.CloneEntity(buff, false, [.. Enumerable.Range(0, BuffComponentsLookup.TotalComponents)]);
        Assert.Equal((EBuffType.IncreaseObjectDamage, 3.5f, true, false),
            (copy.BuffType.Value, copy.Duration.Seconds, copy.IsApplied, copy.HasDurationListener));
        Assert.Equal(buff.Vfx.List, copy.Vfx.List);
        Assert.NotSame(buff.Vfx.List, copy.Vfx.List);

        // The copy already holds the buff's components, and CopyTo without replaceExisting refuses
        // to overwrite them. BuffType is the one named because, at index 3, it comes first after
        // the three listeners.
        var error = Assert.Throws<EntityException>(() => buff.CopyTo(copy));
        Assert.Equal($"Cannot copy component 'BuffType' to {buff}! If replacement is intended, please call CopyTo() with `replaceExisting` set to true.",
            error.Message);
    }
}
