/*
 * Checks what happens to trees, boulders, shoals and grain when the hero works at them: damage,
 * yield, wear, regrowth and the conditions that refuse him. Most tests arrive first, take a
 * resource from the level or add one of their own, and call ApplyDamage directly, so that the
 * numbers don't depend on his animations. A few let him strike by himself, where the choice of
 * tool or target matters. Yields and regrowth need time, so the tests wait before they look at the
 * amounts.
 */
using System.Numerics;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Services.Pools;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>A pine has 100 health, gives 4 wood, and grows back after 20 seconds.</summary>
public sealed class HarvestTests : IDisposable
{
    private readonly GameFixture _game = new();

    /// <summary>
    /// Asks the controller at each use instead of keeping the hero, which matters once a test
    /// restarts the game. There has to be an arrival before.
    /// </summary>
    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(25, 4)]
    [InlineData(34, 3)]
    [InlineData(7, 15)]
    [InlineData(1000, 1)]
    public void ATreeGivesItsWholeYieldAtAnyDamage(float damage, int blows)
    {
        var pine = ArriveAtPine();
        // The yield is measured as a difference, so it doesn't matter what the player already
        // owns.
        long before = _game.GetAmount("Wood");
        for (int i = 0; i < blows; i++)
        {
            // The tree has to last until the final blow: after 14 blows of 7 it still has 100 - 98
            // = 2 health, and the 15th fells it.
            Assert.True(pine.CanCollect);
            pine.ApplyDamage(damage, Hero, isBaseTarget: true);
        }
        // Three blows of 34 make 102, but the health stops at 0.
        Assert.Equal((false, 0), (pine.CanCollect, pine.CurrentHealth));
        // A blow at a felled tree mustn't add to the yield, which stays 4 below.
        pine.ApplyDamage(damage, Hero, isBaseTarget: true);
        _game.Wait(3);
        Assert.Equal(before + 4, _game.GetAmount("Wood"));
    }

    /// <summary>Otherwise somebody on a terrace would strike at what stands below him for ever.</summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void ABlowReachesWhatStandsBesideHimOnASlope(float height)
    {
        _game.Arrive();
        var boulder = _game.Loop.Scene.Add(new SceneObject("Boulder", new InteractiveObject("Stone", 4)));
        var (place, forward) = (Hero.Transform.Position, Hero.Transform.Forward);
        // Seen from above, the boulder is .8 metres straight ahead. With the height it is about
        // 1.28 metres away, on a slope of some 51 degrees.
        boulder.Transform.Position = place + forward * .8f + new Vector3(0, height, 0);
        var found = _game.Get<ICollectedResourceController>().GetNearestMiningResourcesByAngleRange(place, forward, 3, 90);
        Assert.Contains(found, resource => resource.Object == boulder);
    }

    [Fact]
    public void OnlyActiveResourcesAreFound()
    {
        _game.Arrive();
        var tree = _game.Loop.Scene.Add(new SceneObject("Tree", new InteractiveObject("Wood", 4)));
        // At the hero's own position no other resource can be nearer.
        tree.Transform.Position = Hero.Transform.Position;
        Assert.Same(tree, Nearest());
        tree.IsActive = false;
        Assert.NotSame(tree, Nearest());
        tree.IsActive = true;
        Assert.Same(tree, Nearest());

        // Needs some resource to be found, even while the added tree is inactive: the level's own
        // ones fill that part.
        SceneObject Nearest() => _game.Get<ICollectedResourceController>().GetNearestMiningResource(Hero.Transform.Position)!.Object;
    }

    [Fact]
    public void ATreeShowsWearAndGrowsBackWhole()
    {
        var pine = ArriveAtPine();
        // Collects the looks at 100, 75, 50 and 25 health, each taken before the blow. The fourth
        // blow then fells the tree.
        var looks = new HashSet<Solid>();
        for (int i = 0; i < 4; i++)
        {
            looks.Add(pine.Object.Find<Model>()!.Solid);
            pine.ApplyDamage(25, Hero, isBaseTarget: true);
        }
        Assert.Equal([Trees.Pine, .. Trees.WornPine], looks);

        // Brackets the regrowth: 13.8 seconds after the last blow the tree is still gone, and at
        // 14.2 it is back.
        _game.Wait(13.8f);
        Assert.False(pine.CanCollect);
        _game.Wait(.4f);
        Assert.Equal((true, 100, Trees.Pine), (pine.CanCollect, pine.CurrentHealth, pine.Object.Find<Model>()!.Solid));
        pine.ApplyDamage(25, Hero, isBaseTarget: true);
        // The new tree wears like the first, from 100 to 75, so nothing of the old damage is left.
        Assert.Equal(75, pine.CurrentHealth);
    }

    [Fact]
    public void TheRemainsOfATreeVanishWhenItHasGrownBack()
    {
        var pine = ArriveAtPine();
        pine.ApplyDamage(1000, Hero, isBaseTarget: true);
        Assert.True(pine.Remains!.IsActive);
        _game.StepUntil(() => pine.CanCollect, "the new tree");
        // Remains that stayed active would stand inside the new tree.
        Assert.False(pine.Remains.IsActive);
    }

    [Fact]
    public void ARingShowsRegrowthWhileTheHeroIsNear()
    {
        _game.Arrive();
        var shoal = _game.Loop.Scene.Add(new SceneObject("Shoal", new InteractiveObject("Fish", 4) { RepairTime = 8 })).Require<InteractiveObject>();
        shoal.Transform.Position = _game.Hero + new Vector3(2, 0, 0);
        shoal.ApplyDamage(1000, Hero, isBaseTarget: true);
        _game.Wait(4);
        // 4 of 8 seconds fill half the ring. The range ends at .5 and leaves a little room below
        // it.
        Assert.InRange(Assert.Single(_game.Loop.Scene.FindAll<UiInteractView>()).imageProgress.FillAmount, .45f, .5f);
        _game.WalkTo(-6, -14);
        _game.Wait(.3f);
        // The hero's distance removes the view.
        Assert.Empty(_game.Loop.Scene.FindAll<UiInteractView>());
    }

    /// <summary>The trade tent isn't built yet. A building that the level doesn't have isn't required.</summary>
    [Theory]
    [InlineData("", "RegularCoins", 10)]
    [InlineData("BuildingNowhere", "RegularCoins", 10)]
    [InlineData("BuildingTradeTent", "Wood", 4)]
    public void ARareFormWaitsForItsBuilding(string building, string currency, int amount)
    {
        _game.Arrive();
        var tree = _game.Loop.Scene.Add(new SceneObject("Tree", new Model(Trees.Pine), new InteractiveObject("Wood", 4) { RepairTime = 1 },
            new InteractiveObjectVariable(Trees.GoldenPine, "RegularCoins", 10) { Chance = 100, RequiredBuilding = building })).Require<InteractiveObject>();
        // The tree starts in its common form, and the rare one can appear when it grows back. A
        // chance of 100 leaves the building to decide: if the trade tent is required, the tree
        // stays wood.
        tree.ApplyDamage(1000, Hero, isBaseTarget: true);
        _game.Wait(1.1f);
        Assert.Equal((currency, amount), (tree.CollectedCurrency!.Id, tree.CollectedCurrency.Amount));
    }

    [Fact]
    public void ADestroyedStumpStillGivesItsWoodAndCoinsAndStaysAway()
    {
        _game.Arrive();
        // The level holds several stumps, and any of them would do.
        var stump = FindResources("Stump")[0];
        var (wood, coins) = (_game.GetAmount("Wood"), _game.GetAmount("RegularCoins"));
        stump.ApplyDamage(1000, Hero, isBaseTarget: true);
        // Destroyed right after the blow, before the yield has had time to arrive. It still has to
        // be paid.
        stump.Object.Destroy();
        _game.Restart();
        _game.Arrive();
        _game.Step();
        // The stump owes 2 wood and 2 coins, and both have to survive the restart.
        Assert.Equal((wood + 2, coins + 2), (_game.GetAmount("Wood"), _game.GetAmount("RegularCoins")));
        Assert.Equal(5, FindResources("Stump").Count);
        // Compares by Guid, because a reference to the destroyed stump would tell nothing about
        // the stumps after a restart.
        Assert.DoesNotContain(FindResources("Stump"), other => other.Guid == stump.Guid);
    }

    [Fact]
    public void AResourceTellsTheHeroWhichLevelsItRequires()
    {
        _game.Arrive();
        var levels = _game.RecordSignals<SignalShowRequiredPlayerLevel>();
        var lessons = _game.RecordSignals<SignalShowRequiredUpgradeLevel>();
        // Two separate requirements: the player's level, and one lesson with the axe.
        var requirement = new InteractiveObjectRequirement { PlayerLevel = 2, Upgrade = (EUpgradeSequenceType.ObjectsDamageItemTypeAxe, 1) };
        var tree = _game.Loop.Scene.Add(new SceneObject("Tree", new InteractiveObject("Wood", 4), requirement)).Require<InteractiveObject>();
        tree.ApplyDamage(10, Hero, isBaseTarget: true);
        // A blow that isn't allowed does nothing and stays silent. The signals come from the check
        // below, not from ApplyDamage.
        Assert.Equal((100, 0), (tree.CurrentHealth, levels.Count));

        Assert.False(tree.CheckApplyDamageCondition(Hero, isBaseTarget: true));
        // The player sees the levels of lessons counted from 1.
        Assert.Equal((2, 2), (Assert.Single(levels).RequiredLevel, Assert.Single(lessons).RequiredLevel));

        // Both requirements have to be met before 10 damage takes the health from 100 to 90.
        _game.Get<IPlayerService>().Player.SetLevel(2);
        _game.Get<IUpgradeSequenceController>().UpgradeCharacter(Hero, EUpgradeSequenceType.ObjectsDamageItemTypeAxe);
        tree.ApplyDamage(10, Hero, isBaseTarget: true);
        Assert.Equal(90, tree.CurrentHealth);
    }

    /// <summary>He puts his pickaxe away, and asks for no further blow before he has moved.</summary>
    [Fact]
    public void ASealedBoulderRefusesTheHeroUntilHeHasLearnedEnough()
    {
        _game.Arrive();
        var boulder = FindResources("GiantBoulder")[0];
        // The hero is put 3 metres in front of the boulder, where he starts work by himself.
        var (seal, place) = (boulder.Object.FindNamed("Seal")!, boulder.Transform.Position - new Vector3(0, 0, 3));
        _game.Put(place);
        _game.StepUntil(() => Hero.HasBlockCollectedResource, "the refusal");
        _game.StepUntil(() => Hero.GetCurrentWeaponModelData() is null, "his empty hand", timeout: 4);
        // Looks 30 times within 3 seconds, since a single look at the end could miss a pickaxe
        // that he briefly takes out again.
        for (int i = 0; i < 30; i++)
        {
            _game.Wait(.1f);
            Assert.Null(Hero.GetCurrentWeaponModelData());
        }
        Assert.True(seal.IsActive);
        // Three lessons open the seal, and it goes at once, without a step of the game in between.
        for (int i = 0; i < 3; i++)
            _game.Get<IUpgradeSequenceController>().UpgradeCharacter(Hero, EUpgradeSequenceType.ObjectsDamageItemTypePickaxe);
        Assert.False(seal.IsActive);
        // He steps back to 8 metres and returns, because the refusal holds until he has moved.
        _game.Put(place - new Vector3(0, 0, 5));
        _game.Wait(.5f);
        _game.Put(place);
        float health = boulder.CurrentHealth;
        _game.StepUntil(() => boulder.CurrentHealth < health, "his blow");
    }

    /// <summary>There he holds his sword, which reaches farther than an axe.</summary>
    [Fact]
    public void OnAnIslandTheHeroWorksOnlyAtWhatHisToolReaches()
    {
        _game.Arrive();
        _game.Sail();
        // 4 metres ahead is beyond an axe. For 2 seconds he keeps his sword, which shows that he
        // doesn't start on this tree.
        var ahead = AddTree(4);
        _game.Wait(2);
        Assert.Equal("SwordNormal", Hero.GetCurrentWeaponModelData()!.WeaponData.Id);
        var behind = AddTree(-3);
        _game.StepUntil(() => behind.CurrentHealth < 100, "his blow", timeout: 4);
        // He turned to the tree 3 metres behind him and left the one in front untouched, so the
        // reach of the tool decides and not that of the sword.
        Assert.Equal(100, ahead.CurrentHealth);

        // The direction is read at each call, so a negative distance means behind him as he stands
        // at that moment.
        InteractiveObject AddTree(float distance)
        {
            var tree = _game.Loop.Scene.Add(new SceneObject("Tree", new InteractiveObject("Wood", 4) { WeaponId = "Axe" }));
            tree.Transform.Position = Hero.Transform.Position + distance * Hero.Transform.Forward;
            return tree.Require<InteractiveObject>();
        }
    }

    [Fact]
    public void GrainWaitsOnTheGroundUntilTheHeroRunsBy()
    {
        _game.Arrive();
        _game.WalkTo(0, -12);
        _game.Get<ICurrencyController>().DropLootInGround(_game.MakeAmount("Grain", 7), Hero.Transform.Position, shouldStack: true, maxInDrop: 5, null, 1);
        _game.Wait(5);
        // The grain was dropped where he stands, yet after 5 seconds he has picked up none of it.
        Assert.Empty(Hero.Stack);
        // No piece is tilted.
        Assert.All(_game.Loop.Scene.FindAll<LootAnimation>(), static piece => Assert.Equal(1, piece.Transform.Up.Y, .01f));
        _game.WalkTo(0, -9);
        // Adds up the pieces, since 7 grain may be split into several of them.
        Assert.Equal(7, Hero.Stack.Sum(static piece => piece.currencyAmount!.Amount));
        // What he carries isn't in his account yet.
        Assert.Equal(0, _game.GetAmount("Grain"));
    }

    [Fact]
    public void OnlyTheLastBlowScattersGrain()
    {
        _game.Arrive();
        var patch = _game.Loop.Scene.Add(new SceneObject("Patch", new InteractiveObject("Grain", 10) { DropOnTheGround = true })).Require<InteractiveObject>();
        patch.ApplyDamage(50, Hero, isBaseTarget: true);
        // Half of the health gives half of the 10 grain, in a single piece.
        Assert.Equal([5], Pieces());
        patch.ApplyDamage(50, Hero, isBaseTarget: true);
        // The last blow scatters the other 5 as single grains, while the piece from the first blow
        // still lies there.
        Assert.Equal([1, 1, 1, 1, 1, 5], Pieces());

        // Sorts the amounts, so that the comparison doesn't depend on the order of the pieces in
        // the scene.
        long[] Pieces() => [.. _game.Loop.Scene.FindAll<LootAnimation>().Where(static piece => piece.currencyAmount?.Id == "Grain")
            .Select(static piece => piece.currencyAmount!.Amount).Order()];
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 60)]
    public void ATreeFallsAwayFromTheHeroAndPastAWall(bool hasWall, float degrees)
    {
        _game.Arrive();
        _game.WalkTo(0, -14);
        var tree = _game.Loop.Scene.Add(new SceneObject("Tree", new InteractiveObject("Wood", 4) { FallLength = 3.4f }));
        // The hero stands to the west, so away from him means along the x axis.
        tree.Transform.Position = Hero.Transform.Position + new Vector3(1.2f, 0, 0);
        if (hasWall)
            _game.Loop.Scene.Add(new SceneObject("Wall", new Obstacle(Shape.Box(new Vector3(1, 4, 3))))).Transform.Position = tree.Transform.Position
                + new Vector3(3, 0, 0);
        // Has to come after the wall and before the blow, so that the wall is known when the tree
        // chooses its direction. It stands 3 metres away, and the tree needs 3.4.
        _game.Loop.Navigation.RebuildNow();
        tree.Require<InteractiveObject>().ApplyDamage(1000, Hero, isBaseTarget: true);
        // Measures the angle between the tree's right side and the x axis. It has no sign, so the
        // tree may turn to either side of the wall by 60 degrees.
        Assert.Equal(degrees, float.RadiansToDegrees(MathF.Acos(tree.Transform.Right.X)), 1f);
    }

    private InteractiveObject ArriveAtPine()
    {
        _game.Arrive();
        return FindResources("Pine")[0];
    }

    /// <summary>
    /// Searches the scene afresh at each call, so the list fits the state after a restart or a
    /// destroyed object. It is empty if nothing has that name, and taking its first entry then
    /// fails.
    /// </summary>
    private List<InteractiveObject> FindResources(string name) => [.. _game.Loop.Scene.FindAll<InteractiveObject>().Where(thing => thing.Object.Name == name)];
}
