/*
 * Steers the hero to resources and then only steps the game, which has to choose the tool, strike
 * and bring in the goods. The tests watch his tool, his animation and the health of the resource,
 * and count goods in two places: the purse, read through Wood, and the load on a character's
 * Stack, summed by Carried for the hero. GoToPine uses the trees of the level, while AddResource
 * puts a fresh resource at a fixed place beside which the tests let him stop. Workers come from
 * Cast and are given their blows directly.
 */
using System.Numerics;
using Keepshore.Content.Levels;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Characters;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

/// <summary>The hero works by himself while the player only steers, and workers work on their own.</summary>
public sealed class WorkTests : IDisposable
{
    private readonly GameFixture _game = new();

    public WorkTests() => _game.Arrive();

    /// <summary>
    /// Read anew on each access, since a respawn, a restart or a change of level can put another
    /// character in his place.
    /// </summary>
    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;
    private long Wood => _game.GetAmount("Wood");
    /// <summary>
    /// Null means that he holds no tool, which is how the tests see that it was put away.
    /// </summary>
    private string? Tool => Hero.GetCurrentWeaponModelData()?.WeaponData.Id;

    [Fact]
    public void FourPinesFallWithinTenSecondsAndGiveTheirWood()
    {
        // In the woods, away from the stumps on the sawmill's plot.
        _game.WalkTo(-13, -2);
        GoToPine();
        // Taken at the first pine, so the way into the woods doesn't count, but the walks between
        // the trees do.
        float start = (float)_game.Loop.Clock.Time;
        for (int felled = 0; felled < 4; felled = FindResources("Pine").Count(static pine => !pine.CanCollect))
        {
            // He walks on only when he has no target any more. Moving earlier would interrupt his
            // swing and cost him the blow.
            if (Hero.Blackboard.ResourceObject.Present is null)
                GoToPine();
            _game.Step();
        }
        // The lower limit fails if trees fall with hardly any work, the upper one if he dawdles
        // between blows or trees.
        Assert.InRange(_game.Loop.Clock.Time - start, 4, 10);
        _game.Wait(2);
        // Each pine gives 4 wood. The axe may also have hit trees beside them.
        Assert.True(Wood >= 16, $"{Wood}");
    }

    [Fact]
    public void TheToolIsDrawnForTheWorkAndPutAwayAfterwards()
    {
        Assert.Null(Tool);
        var pine = GoToPine();
        _game.StepUntil(() => Tool == "AxeNormal", "an axe");
        _game.StepUntil(() => pine.CurrentHealth < 100, "a blow");
        // A pine has 100 health. A blow takes 25, and 4 more with the simple axe.
        Assert.Equal(100 - 29, pine.CurrentHealth);
        // The dot product of two unit vectors is the cosine of the angle between them, so .8 lets
        // him face up to about 37 degrees past the tree. Height is left out, and 1.001 allows for
        // rounding.
        Assert.InRange(Vector3.Dot(Hero.Transform.Forward, Vector3.Normalize((pine.Transform.Position - _game.Hero) with { Y = 0 })), .8f, 1.001f);

        _game.WalkTo(0, -12);
        // Walking away doesn't put the axe away at once. He still holds it on arrival, and it must
        // be gone 2.2 seconds later.
        Assert.Equal("AxeNormal", Tool);
        _game.Wait(2.2f);
        Assert.Null(Tool);
    }

    [Fact]
    public void SteeringInterruptsASwing()
    {
        var pine = GoToPine();
        _game.StepUntil(() => Hero.Animator!.IsPlaying("StrikeAxe"), "a swing");
        // The swing has only just begun, so its blow hasn't landed yet. Once it is interrupted,
        // the pine must keep its full 100 health.
        _game.Loop.Input.Frame.SetKey(Key.D, true);
        _game.Step(3);
        Assert.False(Hero.Animator!.IsPlaying("StrikeAxe"));
        // He keeps running for half a second, in which a blow that was only delayed would still
        // land.
        _game.Wait(.5f);
        _game.Loop.Input.Frame.SetKey(Key.D, false);
        Assert.Equal(100, pine.CurrentHealth);
        _game.WalkTo(0, -12);
        _game.Wait(2.2f);
        Assert.Null(Tool);
    }

    [Fact]
    public void TheHeroCanFellAnotherTreeAfterOneVanishedDuringASwing()
    {
        var pine = GoToPine();
        _game.StepUntil(() => Hero.Animator!.IsPlaying("StrikeAxe"), "a swing");
        // The tree goes while a swing at it is under way. If the hero stayed bound to it, he
        // couldn't begin work on the next one.
        pine.Object.Destroy();
        _game.Wait(1);
        long before = Wood;
        GoToPine();
        _game.StepUntil(() => Wood > before, "wood of another tree");
    }

    [Fact]
    public void TheHeroFishesRepeatedlyUntilThePlayerSteers()
    {
        var shoal = AddResource(Harvest.FishShoal);
        _game.WalkTo(-1, -14);
        _game.StepUntil(() => shoal.CurrentHealth < 100, "a first catch");
        Assert.Equal("FishingRodNormal", Tool);
        float left = shoal.CurrentHealth;
        _game.StepUntil(() => shoal.CurrentHealth < left, "a second catch");
        left = shoal.CurrentHealth;
        _game.Wait(.3f);
        _game.WalkTo(3, -18);
        // Time for a catch that is still pending to arrive. The health must not fall any more once
        // he has left.
        _game.Wait(3);
        Assert.Equal(left, shoal.CurrentHealth);
        Assert.Null(Tool);

        // Fishing must leave nothing behind that keeps him from other work, so he has to change to
        // the axe and earn wood.
        GoToPine();
        _game.StepUntil(() => Tool == "AxeNormal" && Wood > 0, "wood after the fish");
    }

    [Fact]
    public void TheFishingRodIsPutAwayWhenTheShoalVanishes()
    {
        var shoal = AddResource(Harvest.FishShoal);
        _game.WalkTo(-1, -14);
        _game.StepUntil(() => shoal.CurrentHealth < 100, "a first catch");
        _game.Wait(.7f);
        // Nobody steers in this test, so the loss of the shoal alone has to end the work.
        // Otherwise he would stand there with the rod and go on fishing.
        shoal.Object.Destroy();
        _game.Wait(5);
        Assert.Null(Tool);
        Assert.False(Hero.Animator!.IsPlaying("Fish"));
    }

    /// <summary>The player can't steer at the start of the work.</summary>
    [Fact]
    public void TheHeroCanMoveAgainAfterTheLevelEndedWhileHeBeganToFish()
    {
        var control = _game.Get<Control>();
        AddResource(Harvest.FishShoal);
        _game.WalkTo(-1, -14);
        _game.StepUntil(() => !control.IsFree(Controls.Movement), "the start of the work");
        // The level changes while the work still holds the movement, before it can give it back by
        // itself. The same Control serves the next level too, so a hold that outlived the work
        // would leave the new hero unable to move.
        _game.Get<LevelSwitch>().Load(SceneNames.Home);
        _game.Arrive();
        _game.StepUntil(() => control.IsFree(Controls.Movement), "control of the hero");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AClosedResourceRefusesTheHeroOnceUntilHeRunsOff(bool takesTime)
    {
        var reef = new ClosedResource();
        var thing = new SceneObject("Reef", reef);
        // In this case the work opens with a clip of its own. The refusal has to come before it,
        // or he would begin to fish at a reef that is closed.
        if (takesTime)
            thing.Add(new InteractiveObjectExtendProcess { StartCharacterTrigger = "fishStart", StartCharacterAnimationClip = "FishStart" });
        thing.Transform.Position = new Vector3(-2, 0, -13);
        _game.Loop.Scene.Add(thing);
        _game.WalkTo(-1, -14);
        _game.Wait(3);
        // He stands there for three seconds but may be refused only once.
        // HasBlockCollectedResource stays set meanwhile, and it must clear when he runs off, so
        // that his second visit brings the second refusal.
        Assert.Equal((1, true), (reef.Refusals, Hero.HasBlockCollectedResource));
        Assert.False(Hero.Animator!.IsPlaying("Fish"));
        _game.WalkTo(3, -16);
        Assert.False(Hero.HasBlockCollectedResource);
        _game.WalkTo(-1, -14);
        _game.Wait(3);
        Assert.Equal(2, reef.Refusals);
    }

    [Theory]
    [InlineData(1000, 9, "4")]
    [InlineData(50, 9, "2 2")]
    [InlineData(25, 3, "1 1 2")]
    public void EachBlowGivesAWorkerOnePieceAsLongAsHeHasRoom(float damage, int maxPieces, string pieces)
    {
        var worker = new Cast(_game).AddFriend(2, -14, kind: "WorkerWood", roles: new CcResourceHarvest());
        worker.Blackboard.MaxStack.Value = maxPieces;
        // The pine has 100 health and 4 wood, and the damage is applied as given. A blow of 1000
        // yields all 4 at once, and two of 50 yield 2 each. Four of 25 yield 1 each, but with room
        // for three pieces the fourth log joins the last piece, which gives 1 1 2.
        var pine = AddResource(Harvest.Pine);
        while (pine.CanCollect)
            pine.ApplyDamage(damage, worker, isBaseTarget: true);
        _game.Wait(2);
        Assert.Equal((pieces, 0), (string.Join(' ', worker.Stack.Select(static piece => piece.currencyAmount!.Amount)), Wood));
    }

    /// <summary>A worker can get two goods at once, for example coins when his axe also hits a golden pine beside his target.</summary>
    [Fact]
    public void AWorkerWithoutRoomStillTakesAGoodThatHeDoesNotCarryYet()
    {
        var worker = new Cast(_game).AddFriend(2, -14, kind: "WorkerWood", roles: new CcResourceHarvest());
        worker.Blackboard.MaxStack.Value = 1;
        // The 4 wood take his only place. The first grain is a good that he lacks, so it gets a
        // piece beyond the limit, and the second patch adds to that piece: 4 + 4 = 8.
        foreach (var thing in (Template<SceneObject>[])[Harvest.Pine, Harvest.GrainPatch, Harvest.GrainPatch])
            AddResource(thing).ApplyDamage(1000, worker, isBaseTarget: true);
        Assert.Equal(["Wood : 4", "Grain : 8"], worker.Stack.Select(static piece => piece.currencyAmount!.ToString()));
    }

    [Fact]
    public void GrainIsCarriedOnTheBackAndSurvivesARestart()
    {
        var grain = AddResource(Harvest.GrainPatch);
        _game.WalkTo(-1, -14);
        _game.StepUntil(() => !grain.CanCollect, "a mown patch");
        Assert.Equal("ScissorsNormal", Tool);
        _game.Wait(1);
        Assert.Empty(Hero.Stack);
        // The hero takes up the sheaves that he runs past.
        for (int i = 0; Hero.Stack.Sum(static piece => piece.currencyAmount!.Amount) < 4 && i < 5; i++)
        {
            // Runs to and fro past the mown patch. After five rounds the loop gives up, so a sheaf
            // out of his reach leads to a failed check and not to an endless test.
            _game.WalkTo(-4, -13);
            _game.WalkTo(1, -14);
        }
        // Only the sum of 4 is fixed, not the number of pieces. The number is kept because each
        // return below must restore the same pieces, not just the same amount.
        int pieces = Hero.Stack.Count;
        Assert.Equal(4, Carried());
        Assert.Equal(0, _game.GetAmount("Grain"));
        Assert.All(Hero.Stack, piece => Assert.True(piece.Object.IsWithin(Hero.Object)));

        _game.Restart();
        _game.Arrive();
        Assert.Equal((pieces, 4), (Hero.Stack.Count, Carried()));

        _game.Get<ICharactersController>().RespawnMainCharacter();
        Assert.Equal((pieces, 4), (Hero.Stack.Count, Carried()));

        // On a journey the load is hidden, and it is still there after the return.
        _game.Sail();
        Assert.Equal((4, false), (Carried(), Hero.Stack[0].Object.IsActiveInScene));
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        Assert.Equal((4, true), (Carried(), Hero.Stack[0].Object.IsActiveInScene));

        // The load moves to the purse, so the 4 units exist only once. The saved stack must be
        // empty too, or a restart would give him the same grain again.
        Hero.DropLoot();
        _game.Wait(4);
        Assert.Equal((0, 4), (Carried(), _game.GetAmount("Grain")));
        Assert.Empty(_game.Save.MainPlayerStack);
    }

    /// <summary>He mows on for as long as the player leaves him there, and takes up the sheaves only when he runs past.</summary>
    [Fact]
    public void AHeroLeftInTheGrainIsNotBuriedInSheaves()
    {
        ((InteractiveObject)AddResource(Harvest.GrainPatch)).OverrideInteractiveObjectData(repairTime: .1f);
        _game.WalkTo(-1, -14);
        // The patch is ripe again after .1 seconds, so he mows many times in ten minutes. At least
        // 50 sheaves show that he went on working, and no more than 110 that they don't pile up
        // without end.
        _game.Wait(600);
        Assert.InRange(_game.Loop.Scene.FindAll<LootAnimation>().Count, 50, 110);
    }

    /// <summary>
    /// Logs from the cart and coins of a ruin scatter, and the player shouldn't have to walk round for them. What the hero carries on his back waits
    /// until he walks by.
    /// </summary>
    [Theory]
    [InlineData("Wood", 11, 5)]
    [InlineData("Wood", 14, 0)]
    [InlineData("Grain", 1, 0)]
    public void LootForThePurseComesToAHeroWhoStandsNearby(string good, float distance, long expected)
    {
        // He stands still from here on, so whatever reaches him has come by itself. Wood comes
        // from 11 away but not from 14. Grain stays where it is even at a distance of 1.
        _game.WalkTo(0, -12);
        _game.Get<ICurrencyController>()
            .DropOnTheGround(_game.MakeAmount(good, 5), _game.Hero + new Vector3(distance, 0, 0), shouldStack: good == "Grain", curveMult: 0);
        _game.Wait(3);
        Assert.Equal((expected, 0), (_game.GetAmount(good), Carried()));
    }

    [Fact]
    public void TheHeroTakesNoMoreThanHeCanCarry()
    {
        var purse = _game.Get<ICurrencyController>();
        purse.DropLootInGround(new CurrencyAmount(purse.GetCurrencyDataById("Grain"), 14), _game.Hero, shouldStack: true, maxInDrop: 14, null, .5f);
        _game.Wait(2);
        // Fourteen pieces lie there for ten places. He crosses them several times, and the last
        // four must stay behind each time.
        for (int i = 0; i < 4; i++)
        {
            _game.WalkTo(0, -11);
            _game.WalkTo(0, -16);
        }
        Assert.Equal(10, Hero.Stack.Count);
        Assert.False(Hero.CanStack());
        float[] heights = [.. Hero.Stack.Select(static piece => piece.Transform.LocalPosition.Y)];
        // Ten pieces stand in columns of 4, 4 and 2, and the heights repeat in each column. Index
        // 9 is the second piece of the third column, as 9 - 2 * 4 = 1.
        Assert.Equal(heights[..4].Order(), heights[..4]);
        // Behind four pieces the next column begins.
        Assert.Equal((heights[0], heights[1]), (heights[4], heights[9]));
        Assert.Equal(.25f, Hero.Stack[0].Transform.LocalPosition.Z - Hero.Stack[4].Transform.LocalPosition.Z, 1e-3f);
        // The load must never hide the hero from the player.
        Assert.True(Hero.Stack[^1].Transform.Position.Y < 2);
        // The sign says only for a moment that the hero can carry no more.
        _game.Wait(2);
        Assert.Equal(0, Hero.LoadSign!.Object.Find<Group>()!.Alpha);

        Hero.RemoveLootFromStack(Hero.Stack[0]);
        Assert.True(Hero.CanStack());
        // With the lowest piece gone, the others move down, so the former second piece now lies at
        // the height of the first.
        Assert.Equal(heights[0], Hero.Stack[0].Transform.LocalPosition.Y, 1e-4f);
        Assert.Equal(9, Hero.GetLootAnimationsFromStackByCurrencyId("Grain").Count);
        // The tenth place is filled again, so the load is full and the sign has to show without
        // any delay.
        Hero.DropLootInStackWithVisualClamp(_game.MakeAmount("Grain", 1), _game.Hero);
        Assert.Equal(1, Hero.LoadSign.Object.Find<Group>()!.Alpha);
    }

    [Fact]
    public void APieceThatFliesToTheBackLandsOnTheOthers()
    {
        Take(3);
        _game.Wait(1);
        float[] heights = Heights();
        Take(1);
        // After three steps the fourth piece is still flying. Removing the lowest one now moves
        // its goal down by one place, and three pieces must end at the three heights noted before.
        _game.Step(3);
        Hero.RemoveLootFromStack(Hero.Stack[0]);
        _game.Wait(1);
        Assert.Equal(heights, Heights());

        // The new hero carries the same pieces in another order.
        Hero.RemoveLootFromStack(Hero.Stack[^1]);
        Hero.RemoveLootFromStack(Hero.Stack[^1]);
        Take(2);
        // Two pieces are still flying when the hero is replaced. They have to land on the new
        // hero, with each place filled once.
        _game.Step(3);
        _game.Get<ICharactersController>().RespawnMainCharacter();
        _game.Wait(1);
        Assert.Equal(heights, Heights());

        // Drops single units one after another, so each becomes a piece with a place of its own.
        void Take(int count)
        {
            for (int i = 0; i < count; i++)
                Hero.DropLootInStackWithVisualClamp(_game.MakeAmount("Grain", 1), _game.Hero);
        }

        float[] Heights() => [.. Hero.Stack.Select(static piece => piece.Transform.LocalPosition.Y)];
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Adds up amounts and not pieces, so a load of 1 1 2 counts as 4.
    /// </summary>
    private int Carried() => (int)Hero.Stack.Sum(static piece => piece.currencyAmount!.Amount);

    /// <summary>
    /// Also returns felled trees that are still in the scene, so callers have to check CanCollect
    /// themselves.
    /// </summary>
    private IEnumerable<CollectedResource> FindResources(string name)
        => _game.Loop.Scene.FindAll<CollectedResource>().Where(thing => thing.Object.Name == name);

    private CollectedResource AddResource(Template<SceneObject> template)
    {
        var thing = template.Make();
        thing.Transform.Position = new Vector3(-2, 0, -13);
        return _game.Loop.Scene.Add(thing).Require<CollectedResource>();
    }

    /// <summary>Walks up to the nearest standing pine, as a player does.</summary>
    private CollectedResource GoToPine()
    {
        // Needs at least one standing pine. With none, MinBy returns null and the next line
        // throws.
        var pine = FindResources("Pine").Where(static pine => pine.CanCollect).MinBy(pine => Vector3.Distance(pine.Transform.Position, _game.Hero))!;
        var direction = Vector3.Normalize((_game.Hero - pine.Transform.Position) with { Y = 0 });
        // He stops 1.3 from the trunk on the side from which he comes, so he needn't walk round
        // the tree.
        var place = pine.Transform.Position + direction * 1.3f;
        _game.WalkTo(place);
        return pine;
    }

    /// <summary>
    /// A resource that names a tool but refuses each check, so the hero is drawn to it and may
    /// never strike. A blow that lands all the same fails the test.
    /// </summary>
    private sealed class ClosedResource : CollectedResource
    {
        public int Refusals { get; private set; }
        public override CurrencyAmount? CollectedCurrency => null;

        public override void ApplyDamage(float damage, CharacterView? character, bool isBaseTarget) => Assert.Fail("Nobody may strike here");

        public override WeaponData? GetWeaponTarget() => new("Axe");

        public override void PlayAnimation(string trigger, bool skipDistanceCheck)
        {
        }

        public override bool CheckApplyDamageCondition(CharacterView? character, bool isBaseTarget)
        {
            // Counts only checks in which the reef is the main target. One made because it lies
            // beside another target is refused as well, but leaves the number as it is.
            Refusals += isBaseTarget ? 1 : 0;
            return false;
        }
    }
}
