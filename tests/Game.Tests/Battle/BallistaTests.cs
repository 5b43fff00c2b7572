/*
 * Plays runs at the ballista in a simulated game and checks the aiming ring, the bolts, the price
 * and experience of a run, and the return of control. The constructor lands the hero with a
 * ballista and one soldier, whom some tests kill to leave him without an army. A typical run goes
 * through ManBallista, which walks to the mark and taps W until the first bolt is ready, and then
 * WasteAllBolts, which fires until the run is over. CheckControl then proves that the hero can
 * walk again. Where aiming isn't the subject, tests set the ring's position directly.
 */
using System.Numerics;
using Keepshore.Content.Clips;
using Keepshore.Engine;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Construction;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Characters;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>Starts on the first island with a soldier and a ballista.</summary>
public sealed class BallistaTests : IDisposable
{
    private readonly GameFixture _game = new();
    /// <summary>
    /// The hero's only added soldier. His death starts the defeat countdown, and without him the
    /// ring is confined to its smaller area.
    /// </summary>
    private readonly CharacterView _soldier;

    public BallistaTests()
    {
        _game.Arrive();
        // Has to be in the save before Sail, so that the ballista is among what the hero takes to
        // the island.
        _game.Save.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingBallista", Level = 1 }];
        _game.Sail();
        _soldier = new Cast(_game).AddFriend(2, -34);
    }

    /// <summary>
    /// This and the properties below look their object up on each use, so they don't hold on to one
    /// from a scene that has since been reloaded.
    /// </summary>
    private OcBallista Ballista => _game.Loop.Scene.Find<OcBallista>()!;
    private BallistaRun Run => _game.Get<BallistaRun>();
    private UiBallistaView Panel => _game.Get<UiBallistaView>();
    private ICharactersController Characters => _game.Get<ICharactersController>();
    private long BallistaExperience => _game.GetAmount("BallistaExperience");

    [Fact]
    public void TwoShotsKillARaiderAndThePlayerRegainsControl()
    {
        var struck = _game.RecordSignals<SignalShowMultiplyDamageIndicator>();
        int raiders = Characters.Enemies.Count;
        ManBallista();
        // Both places are noted before the key goes down. Afterwards the ring must have moved
        // along X while the hero stands still, which shows that D steers the ring and not him.
        var (ringStart, heroPosition) = (Ballista.TargetIndicator.Transform.Position, _game.Hero);
        _game.Loop.Input.Frame.SetKey(Key.D, true);
        _game.Wait(.3f);
        // The button is hidden while the ring moves.
        Assert.False(Panel.buttonAttack.Object.IsActive);
        _game.Loop.Input.Frame.SetKey(Key.D, false);
        _game.Wait(.1f);
        Assert.InRange(Ballista.TargetIndicator.Transform.Position.X - ringStart.X, 1, 8);
        Assert.Equal(heroPosition, _game.Hero);

        var target = Characters.Enemies[0];
        // Two shots are all that a ballista of the first level has, so the run ends by itself
        // after this loop.
        for (int shot = 0; shot < 2; shot++)
        {
            // The button comes back when the next bolt is ready. A press before that would be
            // lost, and the count of two hits below would fail.
            _game.StepUntil(() => Panel.buttonAttack.IsAvailable, "the next bolt");
            _game.Press(Key.Space);
            // A bolt in flight follows the ring.
            Ballista.TargetIndicator.Transform.Position = target.IsGone ? ringStart : target.Transform.Position;
        }
        _game.StepUntil(() => Ballista.LevelView.IsShow(), "the experience");
        Assert.StartsWith("+10 ", Ballista.LevelView.textProgressXp.Text);
        _game.StepUntil(() => !Run.IsInAttackProcess, "the end of the run");
        Assert.Equal(2, struck.Count);
        Assert.True(Characters.Enemies.Count < raiders);
        // The ring highlights raiders it touches, and none may keep that look once the run is
        // over.
        Assert.DoesNotContain(Characters.Enemies, static enemy => enemy.IsHighlight);
        CheckControl();
        Assert.Equal(10, BallistaExperience);
    }

    /// <summary>The ring often lies well from the start. Then a click or a key brings the button to shoot, but doesn't press it yet.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnyPressBringsTheButtonToShoot(bool byMouse)
    {
        // Without the tap on W, the button is still unavailable here, so the press below is the
        // player's first action.
        ManBallista(aims: false);
        var ring = Ballista.TargetIndicator.Transform.Position;
        if (byMouse)
            _game.Player.Press(_game.Loop.Screen.Size / 2);
        else
            _game.Press(Key.Space);
        _game.StepUntil(() => Panel.buttonAttack.IsAvailable, "the button", timeout: .2f);
        // The first press may not shift the ring, because the player is content with where it
        // lies.
        Assert.Equal(ring, Ballista.TargetIndicator.Transform.Position);
        _game.Press(Key.Space);
        // The second press is the shot. The button goes away until another bolt is ready.
        Assert.False(Panel.buttonAttack.IsAvailable);
    }

    /// <summary>Before the battle, the ring reaches only the first camp. The dots that lead to it stay small, however close to the camera they pass.</summary>
    [Theory]
    [InlineData(Key.W, true)]
    [InlineData(Key.D, true)]
    [InlineData(Key.W, false)]
    public void TheRingStaysInItsArea(Key key, bool hasBattle)
    {
        if (!hasBattle)
            _soldier.DeathSelf();
        ManBallista();
        _game.Loop.Input.Frame.SetKey(key, true);
        // Four seconds of holding the key push the ring against the border, where it has to stop.
        _game.Wait(4);
        _game.Loop.Input.Frame.SetKey(key, false);
        var island = _game.Get<IBuildingsProvider>().GetActiveOpenIsland()!;
        var area = (hasBattle ? island.BallistaBattleZones : island.BallistaTargetIndicatorMoveZones)[0].Transform;
        // Distance from the area's centre minus half its size, per axis: 0 on the border, negative
        // inside, positive outside. With a centre at Z 10 and a depth of 20, a ring at Z 20 gives
        // 10 - 10 = 0. W is checked along Z and D along X.
        var offset = Vector3.Abs(Ballista.TargetIndicator.Transform.Position - area.Position) - area.Scale / 2;
        Assert.Equal(0, key == Key.W ? offset.Z : offset.X, tolerance: .01f);
        // Guards the theory itself: if both zones were equally deep, the cases with and without a
        // battle would prove the same thing.
        Assert.True(island.BallistaBattleZones[0].Transform.Scale.Z > island.BallistaTargetIndicatorMoveZones[0].Transform.Scale.Z);
        var viewer = _game.Get<CameraSystem>().View.Position;
        // Size divided by distance stands for how large a dot looks. A dot 10 units from the
        // camera may be at most .6 wide, and one at 2 units only .12.
        Assert.All(Ballista.Trajectory.Object.Children.Select(static dot => dot.Transform),
            dot => Assert.InRange(dot.Scale.X / Vector3.Distance(dot.Position, viewer), 0, .06f));
    }

    [Fact]
    public void TheRingStartsAtTheNearestRaiderAndThenAtBuildings()
    {
        // Doesn't use ManBallista, whose tap on W would move the ring away from its starting place
        // before the check.
        WalkToBallista();
        _game.StepUntil(() => Run.IsInAttackProcess, "the ballista");
        CheckRing(Characters.Enemies.Select(static raider => raider.Transform));
        _game.Wait(.5f);
        _game.Press(Key.Escape);
        // With no raiders left, the second run has to choose a building for the ring.
        Characters.KillAllEnemies();
        WalkToBallista();
        _game.StepUntil(() => Run.IsInAttackProcess, "the ballista again");
        CheckRing(_game.Loop.Scene.FindAll<OcBuildingTarget>().Select(static building => building.Transform));

        void CheckRing(IEnumerable<Transform> targets)
        {
            // Nearest is measured from the ballista, on the ground plane, and not from the ring or
            // the hero.
            var nearest = targets.MinBy(target => target.Position.FlatDistanceTo(Ballista.Transform.Position))!;
            Assert.InRange(nearest.Position.FlatDistanceTo(Ballista.TargetIndicator.Transform.Position), 0, .5f);
        }
    }

    /// <summary>Whoever leaves early controls the hero at once. A bolt that is still in the air doesn't count for the next run.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePlayerCanLeaveTheBallistaAtOnce(bool byMouse)
    {
        ManBallista();
        _game.Press(Key.Space);
        // After a second the bolt has left the ballista, so the run counts and earns its 10
        // experience although the player leaves early. ARunWithoutAShotCostsNothing leaves sooner
        // and earns nothing.
        _game.Wait(1);
        if (byMouse)
            _game.Press(Panel.buttonLeave);
        else
            _game.Press(Key.Escape);
        // No step lies between the press and this check, so leaving may not wait for the bolt to
        // land.
        Assert.False(Run.IsInAttackProcess);
        CheckControl();
        Assert.Equal(10, BallistaExperience);
        ManBallista();
        WasteAllBolts();
        Assert.Equal(20, BallistaExperience);
    }

    [Fact]
    public void ARunWithoutAShotCostsNothing()
    {
        ManBallista();
        // This first run is free, earns 10 experience and starts the cooldown, so that the
        // following ones have a price.
        WasteAllBolts();
        // Moves the remaining time well below a full cooldown. If a later run wrongly started a
        // new one, GetLeft would exceed the value noted in left.
        _game.Loop.Clock.SkipDate(TimeSpan.FromMinutes(1));
        var (tickets, left) = (_game.GetAmount("Tickets"), _game.Get<BallistaCooldowns>().GetLeft(Ballista));
        // The second run costs a ticket, and the third one is in its place.
        for (int run = 0; run < 2; run++)
        {
            ManBallista();
            // The bolt hasn't left the ballista yet.
            if (run == 1)
                _game.Press(Key.Space);
            _game.Press(Key.Escape);
            // Holds after both rounds: the first takes the ticket, and the second uses the same
            // ticket again because no bolt flew. Experience stays at the 10 from the free run.
            Assert.Equal((tickets - 1, 10), (_game.GetAmount("Tickets"), BallistaExperience));
        }
        // This run finally uses up the ticket paid in the first round, so the amount stays at
        // tickets - 1 while experience rises to 20.
        ManBallista();
        WasteAllBolts();
        Assert.Equal((tickets - 1, 20), (_game.GetAmount("Tickets"), BallistaExperience));
        Assert.InRange(_game.Get<BallistaCooldowns>().GetLeft(Ballista), TimeSpan.FromSeconds(1), left);
    }

    /// <summary>Otherwise he could save up free runs.</summary>
    [Fact]
    public void AFreeRunBeginsACooldownAlsoLongAfterOneWithoutAShot()
    {
        ManBallista();
        _game.Press(Key.Escape);
        // Lets a whole cooldown pass after the unused run. Any time left at the end can therefore
        // come only from the second run.
        _game.Loop.Clock.SkipDate(TimeSpan.FromSeconds(_game.Get<GameConfig>().ballistaCooldown));
        ManBallista();
        WasteAllBolts();
        Assert.NotEqual(TimeSpan.Zero, _game.Get<BallistaCooldowns>().GetLeft(Ballista));
    }

    /// <summary>While he aimed, the camera saw it from elsewhere, and another place was free.</summary>
    [Fact]
    public void AfterARunTheNoteIsBesideTheMarkAgain()
    {
        ManBallista();
        WasteAllBolts();
        _game.StepUntil(() => _game.Loop.Control.IsFree(Controls.Movement | Controls.Camera), "control of the hero");
        _game.Wait(2);
        // Several signs may hang below the zone, and the visible one counts. First throws if none
        // is seen, so a missing note fails the test too.
        var note = Ballista.ActivateTriggerZone.Object.FindAll<BuildingSign>().First(static sign => sign.IsSeen);
        Assert.InRange(Vector3.Distance(note.Transform.Position, Ballista.ActivateTriggerZone.Transform.Position), 0, 4);
    }

    [Fact]
    public void ABuildingSwellsWhenTheRingReachesIt()
    {
        ManBallista();
        var building = _game.Loop.Scene.Find<OcBuildingTarget>()!;
        Ballista.TargetIndicator.Transform.Position = building.Transform.Position;
        var look = building.Object.FindNamed(ThingClips.Look)!.Transform;
        // Stops at the first step in which the building is more than 5 percent larger than its
        // normal scale, so the swelling doesn't have to last.
        _game.StepUntil(() => look.LocalScale.X > 1.05f, "a larger building", timeout: 1);
    }

    [Fact]
    public void ARunDuringTheCooldownCostsATicketAndKeepsTheCooldown()
    {
        long tickets = _game.GetAmount("Tickets");
        ManBallista();
        WasteAllBolts();
        // Written by the free first run. The paid second run must leave it alone, or paying would
        // postpone the next free run.
        var lastUsed = _game.Save.LevelVo.BallistasLastUsedTime[Ballista.Building.Guid];
        ManBallista();
        WasteAllBolts();
        Assert.Equal((tickets - 1, lastUsed), (_game.GetAmount("Tickets"), _game.Save.LevelVo.BallistasLastUsedTime[Ballista.Building.Guid]));
        // Two runs of 10 experience each have raised the ballista to level 2, in the save as well
        // as in the service.
        Assert.Equal((2, 2), (_game.Save.BallistaLevel, _game.Get<IBallistaService>().BallistaLevel));

        // Skips the cooldown, so the third run is free again and the tickets stay at tickets - 1.
        _game.Get<Clock>().SkipDate(TimeSpan.FromSeconds(_game.Get<GameConfig>().ballistaCooldown));
        ManBallista();
        // The second level of the ballista has a third shot.
        Assert.Equal((tickets - 1, 3), (_game.GetAmount("Tickets"), Ballista.BulletCount));

        // A player who has set his clock back doesn't have to pay for days.
        _game.Get<Clock>().SkipDate(TimeSpan.FromDays(-3));
        // The last use now lies in the future. Last use plus cooldown minus now would be longer
        // than a full cooldown, and zero is expected instead.
        Assert.Equal(TimeSpan.Zero, _game.Get<BallistaCooldowns>().GetLeft(Ballista));
    }

    [Fact]
    public void ARunForAnAdvertKeepsTheFreeRun()
    {
        // During a cooldown without tickets, an advert is the remaining way to a run. The first
        // run is still free and starts that cooldown.
        _game.Set(("Tickets", 0));
        ManBallista();
        WasteAllBolts();
        var lastUsed = _game.Save.LevelVo.BallistasLastUsedTime[Ballista.Building.Guid];
        // ManBallista would expect the run at once, but here an advert comes first.
        WalkToBallista();
        _game.StepUntil(() => _game.Get<Claims>().IsAtAdvert, "an advert");
        // The hero falls and the next free run becomes available before the advert is over.
        Characters.PlayerMain!.DeathSelf();
        _game.Get<Clock>().SkipDate(TimeSpan.FromSeconds(_game.Get<GameConfig>().ballistaCooldown));
        _game.StepUntil(() => Run.IsInAttackProcess, "the ballista");
        // The run was claimed through the advert, so it may not be booked as the free one, even
        // though that has become available meanwhile.
        Assert.Equal(lastUsed, _game.Save.LevelVo.BallistasLastUsedTime[Ballista.Building.Guid]);
    }

    /// <summary>Whatever happens meanwhile, the player fires all bolts, and then regains control of the hero and the camera.</summary>
    [Theory]
    [InlineData("victory")]
    [InlineData("hero dies")]
    [InlineData("soldier dies")]
    [InlineData("player leaves")]
    public void ARunAlwaysEnds(string cause)
    {
        ManBallista();
        _game.Press(Key.Space);
        _game.Wait(.4f);
        switch (cause)
        {
            case "soldier dies":
                _soldier.DeathSelf();
                // A hero without soldiers cannot lose while he is at the ballista.
                _game.Wait(6);
                Assert.Equal(BattleOutcome.Open, _game.Get<IBattleController>().Outcome);
                WasteAllBolts();
                // The defeat was held back by the run and may follow only now that the last bolt
                // is gone.
                _game.StepUntil(() => _game.Get<IBattleController>().Outcome == BattleOutcome.Lost, "the defeat");
                return;
            case "player leaves":
                _game.Get<ISceneController>().Restart();
                _game.Arrive();
                // The clouds block the first key presses.
                _game.Wait(3);
                // The run vanished with the old scene, so there are no bolts to waste. That the
                // hero can walk shows that he is under control again.
                _game.WalkTo(0, -18);
                return;
            case "victory":
                Characters.KillAllEnemies();
                _game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
                break;
            default:
                Characters.PlayerMain!.DeathSelf();
                break;
        }
        WasteAllBolts();
        // In the case of his death, PlayerMain is null until he returns, and CheckControl needs a
        // hero who can walk.
        _game.StepUntil(() => Characters.PlayerMain is not null, "his return");
        CheckControl();
    }

    /// <summary>The run may have cost a ticket.</summary>
    [Fact]
    public void ACountdownThatEndsDuringARunWaitsForTheLastBolt()
    {
        _soldier.DeathSelf();
        _game.StepUntil(() => _game.Get<DefeatCountdown>().IsRunning, "the countdown");
        // Leaves 8 seconds of the countdown. ManBallista waits at least .5 + .1 seconds besides
        // the walk, so after the next 8 seconds the countdown is overdue, but the run still has
        // its bolts.
        _game.Wait(_game.Get<GameConfig>().defeatTravelDelayTime - 8);
        ManBallista();
        _game.Wait(8);
        Assert.Equal(BattleOutcome.Open, _game.Get<IBattleController>().Outcome);
        WasteAllBolts();
        Assert.Equal(10, BallistaExperience);
        // The short timeout shows that the defeat was merely waiting and that the countdown
        // doesn't start over.
        _game.StepUntil(() => _game.Get<IBattleController>().Outcome == BattleOutcome.Lost, "the defeat", timeout: 1);
    }

    /// <summary>The hero may stand on the mark when his soldiers win. The last raiders take a moment to fall after their keep.</summary>
    [Theory]
    [InlineData(1.5f)]
    [InlineData(2.6f)]
    public void NobodyPaysForARunOnceTheKeepHasFallen(float seconds)
    {
        // Pretends that the ballista has just been used. A run would now cost a ticket, so a wrong
        // start would show in the amount.
        _game.Save.LevelVo.BallistasLastUsedTime[Ballista.Building.Guid] = _game.Loop.Clock.UtcNow;
        long tickets = _game.GetAmount("Tickets");
        WalkToBallista();
        _game.Wait(seconds);
        _game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
        _game.Wait(5);
        Assert.Equal((BattleOutcome.Won, tickets), (_game.Get<IBattleController>().Outcome, _game.GetAmount("Tickets")));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A run begins when the hero arrives on the mark. He may still be there after an earlier run,
    /// so the first leg takes him three units away from it.
    /// </summary>
    private void WalkToBallista()
    {
        var place = Ballista.ActivateTriggerZone.Transform.Position;
        _game.WalkTo(place.X, place.Z - 3);
        _game.WalkTo(place);
    }

    /// <summary>
    /// Returns during a run with a bolt ready to fire, or, without aims, with the button still
    /// unavailable. The run must be free or payable with a ticket, because an advert would come in
    /// between. The tap on W leaves the ring slightly off its starting place.
    /// </summary>
    private void ManBallista(bool aims = true)
    {
        WalkToBallista();
        _game.StepUntil(() => Run.IsInAttackProcess, "the ballista");
        // Nobody can shoot before he has done anything.
        _game.Wait(.5f);
        Assert.False(Panel.buttonAttack.IsAvailable);
        if (!aims)
            return;
        _game.Loop.Input.Frame.SetKey(Key.W, true);
        _game.Wait(.1f);
        _game.Loop.Input.Frame.SetKey(Key.W, false);
        _game.StepUntil(() => Panel.buttonAttack.IsAvailable, "the first bolt");
    }

    /// <summary>Shoots all remaining bolts into an empty corner.</summary>
    private void WasteAllBolts()
    {
        // The ring is put back in every step, since a bolt in flight follows it and could
        // otherwise hit something. Does nothing if no run is on.
        while (Run.IsInAttackProcess)
        {
            Ballista.TargetIndicator.Transform.Position = Ballista.Transform.Position + new Vector3(4, 0, 9);
            if (Panel.buttonAttack.IsAvailable)
                _game.Press(Key.Space);
            _game.Step();
        }
    }

    private void CheckControl()
    {
        // Control may come back a little after the run has ended, so this waits instead of
        // checking at once.
        _game.StepUntil(() => _game.Loop.Control.IsFree(Controls.Movement | Controls.Camera), "control of the hero");
        Assert.False(Ballista.Camera.Object.IsActive || Panel.IsShow());
        // Fails if the hero can't move. It also leaves him away from the mark.
        _game.WalkTo(0, -31);
    }
}
