/*
 * Checks the footprints that lead the hero to a mark nearby, and the ring that shows how far he
 * works. Each test starts its own game, because the stages differ, and steers the hero briefly
 * before anything is expected. It then puts him at a measured offset from a mark and changes what
 * he owns, what lies there or what his goal is. FindPrints reads the visible footprints afresh at
 * each call, and the last of them is taken as the end of the trail.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Definitions;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Construction;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Goods.Piles;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>What the ground shows a player whose hero rests one step too far away.</summary>
public sealed class GroundSignTests
{
    /// <summary>Distance from the edge of a mark at which it serves nobody, even if the goal leads there, in metres.</summary>
    private const float Step = 2.6f;

    /// <summary>There is nothing to fetch before the first coins lie there.</summary>
    [Theory]
    [InlineData(0, -3.4f)]
    [InlineData(2.9f, 0)]
    public void FootprintsLeadOntoAPileWithGoods(float x, float z)
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        Arrive(game);
        var pile = game.Building("BuildingTradeTent").Entity.BuildingCollectionZone.Data;
        var mark = pile.CollectTriggerZone;
        game.Put(mark.Transform.Position + new Vector3(x, 0, z));
        game.Wait(2);
        // The same place shows nothing while the pile is empty, so the coins alone cause what
        // follows.
        Assert.Empty(FindPrints(game));

        pile.StockZone.Put(game.MakeAmount("RegularCoins", 9), mark.Transform.Position);
        game.StepUntil(() => FindPrints(game).Count >= 3, "the footprints", timeout: 3);
        // Lets the trail settle before its end is measured.
        game.Wait(1);
        var end = FindPrints(game)[^1].Transform.Position;
        // The last print has to lie on the mark or close to it, not merely point towards it.
        Assert.InRange(Vector3.Distance(end, mark.Transform.Position), 0, 1.2f);
        // His body hides what is right behind him.
        Assert.True(z == 0 || FindPrints(game)[^2..].Exists(print => MathF.Abs(print.Transform.Position.X - game.Hero.X) > .4f));

        // The footprints are for a hero at rest: two steps with a key held are enough to remove
        // them.
        game.Loop.Input.Frame.SetKey(Key.Down, true);
        game.Step(2);
        Assert.Empty(FindPrints(game));
        // The key has to be released, or he would walk off the mark where he is put next.
        game.Loop.Input.Frame.SetKey(Key.Down, false);
        game.Put(mark.Transform.Position);
        game.Wait(2);
        Assert.Empty(FindPrints(game));
    }

    [Fact]
    public void FootprintsLeadOntoAPriceForTheGoalOrFromItsEdge()
    {
        using var game = new GameFixture();
        Arrive(game);
        var zone = game.Building("BuildingHouse1").Entity.BuildTrigger.Data.BuildTriggerZone;
        // 1.5 metres from the middle to the edge and 2.6 beyond it make 4.1 metres to the south.
        game.Put(zone.Transform.Position - new Vector3(0, 0, 1.5f + Step));
        game.Wait(2);
        Assert.Empty(FindPrints(game));
        // Nobody is led to pay a part of a price.
        game.Put(zone.Transform.Position - new Vector3(1.5f + .7f, 0, 0));
        game.Wait(2);
        Assert.Empty(FindPrints(game));
        // From the same spot, .7 metres from the edge, the wood in his hands now makes the
        // difference.
        game.Set(("Wood", 15));
        game.StepUntil(() => FindPrints(game).Count >= 2, "the footprints from the edge", timeout: 3);
        // Takes the wood away again, so that the farther place is first tested without it.
        game.Set(("Wood", 0));
        game.Put(zone.Transform.Position - new Vector3(0, 0, 1.5f + Step));
        game.Wait(2);
        Assert.Empty(FindPrints(game));
        game.Give("Wood", 8);
        // The footprints from 2.6 metres away depend on the goal, so the test waits for the mark
        // to become one before it looks for them.
        game.StepUntil(() => zone.IsGoal, "the goal");
        game.StepUntil(() => FindPrints(game).Count >= 3, "the footprints", timeout: 3);
    }

    [Fact]
    public void FootprintsLeadToTheGoalRatherThanToANearerPrice()
    {
        // Keeps the prepared stage and changes just its mission.
        using var game = new GameFixture(stage: PreparedGame.FirstIsland with { Mission = 11 });
        Arrive(game);
        var mill = game.Building("BuildingSawmill").Entity;
        var (pile, price) = (mill.BuildingCollectionZone.Data, mill.UpgradeTrigger.Data.UpgradeTriggerZone!);
        // Enough in hand to make the price worth a trail, which the first half of the test relies
        // on.
        game.Set(("RegularCoins", 200), ("Wood", 100));
        game.Put(price.Transform.Position + new Vector3(0, 0, 2));
        game.StepUntil(() => FindPrints(game).Count >= 2, "the footprints onto the price", timeout: 3);
        Assert.True(LeadTo(price));

        // The planks turn the pile into the goal. The hero isn't moved, so the trail has to change
        // its direction from the same place.
        pile.StockZone.Put(game.MakeAmount("Planks", 5), pile.CollectTriggerZone.Transform.Position);
        game.StepUntil(() => pile.CollectTriggerZone.IsGoal, "the goal");
        // Gives the old trail time to give way to the new one.
        game.Wait(2);
        Assert.True(LeadTo(pile.CollectTriggerZone));

        // Looks at the last print alone, which has to lie within 1.6 metres of the middle of the
        // mark.
        bool LeadTo(TriggerZone zone) => Vector3.Distance(FindPrints(game)[^1].Transform.Position, zone.Transform.Position) < 1.6f;
    }

    /// <summary>His goal may need the wood. In front of the mark, he seems to stand on it.</summary>
    [Theory]
    [InlineData(Spots.Size / 2 + .7f, 0, true)]
    [InlineData(Spots.Size / 2 + 1.5f, 0, false)]
    [InlineData(0, -Spots.Size / 2 - 1.9f, true)]
    [InlineData(0, -Spots.Size / 2 - 2.5f, false)]
    public void FootprintsLeadToAMachineOnlyFromWhereHeSeemsToHaveComeForIt(float x, float z, bool isLed)
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        Arrive(game);
        var machine = game.Building("BuildingSawmill").Object.Find<StockIntake>()!.Object;
        game.Set(("Wood", 100));
        game.Put(machine.Transform.Position + new Vector3(x, 0, z));
        game.Wait(2);
        // Works both ways: the rows with true need a print, the others none. To the side, .7
        // metres from the edge is near enough and 1.5 is too far; in front, 1.9 metres still is
        // and 2.5 isn't.
        Assert.Equal(isLed, FindPrints(game).Count > 0);
    }

    /// <summary>Otherwise he would be led to spend a ticket, or to shoot at nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FootprintsLeadToTheBallistaWhileItIsFreeAndOfUse(bool isWon)
    {
        using var game = new GameFixture();
        game.Arrive();
        // Has to be set before sailing, so that the ballista comes along to the island.
        game.Save.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingBallista", Level = 1 }];
        game.Sail();
        // Steers him once after the landing, since nobody is led from the place where he arrives.
        game.Player.HoldKeys(.1f, Key.Down);
        var ballista = game.Loop.Scene.Find<OcBallista>()!;
        game.Put(ballista.ActivateTriggerZone.Transform.Position + new Vector3(2.2f, 0, -1));
        game.StepUntil(() => FindPrints(game).Count >= 2, "the footprints", timeout: 3);
        // Two ways to end the footprints: with the enemies and their buildings gone there is
        // nothing to shoot at, and during the cooldown the ballista isn't free.
        if (isWon)
        {
            game.Get<ICharactersController>().KillAllEnemies();
            game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
        }
        else
        {
            game.Get<BallistaCooldowns>().Begin(ballista);
        }
        game.StepUntil(() => FindPrints(game).Count == 0, "the end of the footprints", timeout: 3);
    }

    [Fact]
    public void ARingShowsHowFarTheHeroWorks()
    {
        using var game = new GameFixture();
        Arrive(game);
        var ring = game.Player.Hero.FindNamed("Reach")!.Require<BlobShadow>();
        game.Wait(2);
        // With nothing to work at just out of reach, the ring stays hidden.
        Assert.False(ring.IsLive);
        var tree = game.Loop.Scene.Add(new SceneObject("Tree", new InteractiveObject("Wood", 4) { WeaponId = "Axe" }));
        tree.Transform.Position = game.Hero + new Vector3(0, 0, 4.4f);
        game.StepUntil(() => ring.IsLive, "the ring", timeout: 2);
        // The crown of a tree touches it where his axe reaches the trunk.
        Assert.Equal(Gear.ToolReach, ring.Radius * BlobShadow.RingSize + Trees.Pine.Bounds.Size.X / 2, .1f);
        // 4.4 - 1.5 leaves 2.9 metres to the tree. That is within reach, so the ring has done its
        // work and goes.
        game.Put(game.Hero + new Vector3(0, 0, 1.5f));
        game.Wait(1);
        Assert.False(ring.IsLive);
    }

    /// <summary>The hero has to be steered first: nobody is led to the place where he arrives.</summary>
    private static void Arrive(GameFixture game)
    {
        game.Arrive();
        // The key is pressed only after the director is idle and no canvas holds the focus, so
        // that it steers the hero.
        game.StepUntil(() => game.Loop.Director.IsIdle && game.Loop.Canvases.FocusHolder is null, "play");
        game.Player.HoldKeys(.1f, Key.Down);
    }

    /// <summary>
    /// Hidden prints stay among the children and are filtered out. The order of the children is
    /// kept, and the tests rely on it when they take the last one.
    /// </summary>
    private static List<SceneObject> FindPrints(GameFixture game)
        => [.. game.Loop.Scene.Find<Footprints>()!.Object.Children.Where(static print => print.IsActive)];
}
