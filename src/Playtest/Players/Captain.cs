using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>A simulated player of battles: sails to the next island, fights beside the soldiers and comes home with the reward.</summary>
/// <param name="services">Returns the services of the current level.</param>
/// <param name="random">Source of differences between battles; by default the same in every run.</param>
public sealed class Captain(ScriptedPlayer player, Func<IServices> services, Random? random = null)
{
    private const float BattleTimeout = 900;

    private readonly Random _random = random ?? new Random(1);

    /// <summary>Whether the player uses the ballista, and takes a borrowed blade and a larger reward for a ticket or an advert.</summary>
    internal bool TakesShortcuts { get; init; }

    /// <summary>Number of the next island, from 1.</summary>
    public int Island => services().Get<ISceneController>().CurrentLevelIndex + 1;

    /// <summary>Power of the hero and his squads.</summary>
    public int Power => ArmyPower.Of(services().Get<ICharactersController>());

    /// <summary>The power plus the hero's damage, to tell whether anything has improved since a defeat.</summary>
    public float Strength => Power + services().Get<ICharactersController>().PlayerMain!.DamageCharacters;

    /// <summary>Army power that the next island requires. Only known at home.</summary>
    internal int PowerNeeded => ArmyPower.NeededFor(Island, services());

    /// <summary>Whether the pier is built.</summary>
    internal bool CanSail => player.Loop.Scene.Find<StartBattleTriggerZone>() is { TriggerZone.Object.IsActiveInScene: true };

    /// <returns>True when the island was conquered.</returns>
    public bool Conquer()
    {
        Sail();
        if (TakesShortcuts)
        {
            BorrowBlade();
            ManBallista();
        }
        Fight();
        bool isWon = services().Get<IBattleController>().Outcome == BattleOutcome.Won;
        if (isWon)
            Capture();
        GoHome(isWon ? services().Get<UiVictoryView>() : services().Get<UiDefeatView>());
        return isWon;
    }

    /// <param name="isEnough">Checked repeatedly; the hero stops fighting when it returns true.</param>
    public void Fight(Func<bool>? isEnough = null)
    {
        var battle = services().Get<IBattleController>();
        double end = player.Loop.Clock.Realtime + BattleTimeout;
        while (battle.Outcome == BattleOutcome.Open && isEnough?.Invoke() != true)
        {
            if (player.Loop.Clock.Realtime > end)
                throw new ScriptException($"The battle for {services().Get<ISceneController>().GetLastLevelName} takes too long");
            Lead();
            AnswerRecruitsOffer();
        }
    }

    /// <summary>Gets home from an open battle, as a player does who closes the game and starts it again.</summary>
    public void GiveUp()
    {
        if (services().Get<IBattleController>().Outcome != BattleOutcome.Open)
        {
            GoHome(services().Get<UiDefeatView>());
            return;
        }
        services().Get<ISceneController>().LoadGameLevel();
        Arrive(static scenes => !scenes.IsTravelLevel, "home");
    }

    /// <summary>Begins the battle, or fights beside the soldiers for a moment.</summary>
    public void Lead()
    {
        // The hero walks this far to cross the line where the battle begins.
        const float BattleZ = -22;
        // Distance between a soldier and an enemy at which the hero joins their fight, in metres.
        const float FightDistance = 7;
        ClosePages();
        var (battle, characters) = (services().Get<IBattleController>(), services().Get<ICharactersController>());
        var men = characters.Players.Where(static fighter => fighter is { IsMainPlayer: false, IsDeath: false }).ToList();
        if (characters.PlayerMain is not { IsDeath: false } hero || men.Count == 0 && characters.Enemies.Count > 0)
        {
            player.Wait(.3f);
            return;
        }
        if (characters.Enemies.Count == 0)
        {
            // The other buildings fall with the keep.
            var buildings = services().Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true);
            if (buildings.FirstOrDefault(static building => building.Entity.HasCastleMainLevel) is { } keep)
                player.WalkTo(keep.Transform.Position, near: keep.AttackDistanceOffset + 1.8f,
                    shouldStop: MustStop);
            player.Wait(.5f);
            return;
        }
        // The soldiers wait at the landing until the hero crosses the line.
        if (!men.Exists(static soldier => soldier.CanBattle))
        {
            player.WalkTo(_random.NextSingle() * 6 - 3, BattleZ);
            return;
        }
        var foremost = men.MaxBy(static soldier => soldier.Transform.Position.Z)!.Transform.Position;
        var foe = characters.Enemies.Where(static enemy => !enemy.IsTowerCharacter && !enemy.IsDeath).Select(static enemy => enemy.Transform.Position)
            .OrderBy(place => Vector3.Distance(place, foremost)).FirstOrDefault(foremost);
        var destination = Vector3.Distance(foe, foremost) < FightDistance ? foe : foremost;
        if (Vector3.Distance(hero.Transform.Position, destination) > 2)
            player.WalkTo(destination, near: 1.8f, shouldStop: MustStop);
        player.Wait(.2f + _random.NextSingle() * .8f);

        bool MustStop() => hero.IsGone || hero.IsDeath || battle.Outcome != BattleOutcome.Open || services().Get<UiCharItemReceivedInfoView>().IsShow();
    }

    /// <summary>Captures the island after a victory: takes the raiders' chest, and then stops on the mark beside the court of the keep.</summary>
    public void Capture()
    {
        var court = player.Loop.Scene.Find<CompleteLevelTriggerZone>()!.TriggerZone;
        var victory = services().Get<UiVictoryView>();
        player.Wait(1.5f);
        // If he fell just before his soldiers won, he comes back first.
        player.WaitUntil(() => services().Get<ICharactersController>().PlayerMain is { IsDeath: false }, "the hero");
        TakeChest(victory);
        // If the mark has appeared below his feet, it serves him only when he comes again. He may also have run onto it in the fight.
        if (Vector3.Distance(player.Hero.Transform.Position, court.Transform.Position) < 4)
            player.WalkTo(court.Transform.Position + new Vector3(7, 0, -1.5f), shouldStop: victory.IsShow);
        player.WaitUntil(() => court.Object.IsActive || victory.IsShow(), "the mark of the capture");
        player.WalkTo(court.Transform.Position, shouldStop: () => !court.Object.IsActive);
        player.WaitUntil(() => !court.Object.IsActive, "the capture");
    }

    /// <summary>Takes the raiders' chest, unless he already captures the island because the mark has appeared where he stood.</summary>
    private void TakeChest(UiVictoryView victory)
    {
        if (player.Loop.Scene.FindAll<CollectableObject>().Find(static chest => chest.Object.Name == "CrateGear") is not { } chest)
            return;
        var contents = services().Get<UiCharItemReceivedInfoView>();
        player.WalkTo(chest.Transform.Position, near: 2, shouldStop: () => contents.IsShow() || victory.IsShow());
        if (victory.IsShow())
            return;
        player.WaitUntil(contents.IsShow, "the contents of the chest");
        player.PressUntil(contents.buttonClose!, () => !contents.IsShow(), "the window of the chest to close");
    }

    /// <summary>The battle stands still while a page shows what he has found, or offers a weapon after his fall.</summary>
    private void ClosePages()
    {
        var (contents, weapon) = (services().Get<UiCharItemReceivedInfoView>(), services().Get<UiWeaponReward>());
        if (contents.IsShow())
            player.PressUntil(contents.buttonClose!, () => !contents.IsShow(), "the page of a find to close");
        if (weapon.IsShow())
            player.PressUntil(weapon.buttonClose, () => !weapon.IsShow(), "the offer of a weapon to close");
    }

    private void BorrowBlade()
    {
        if (player.Loop.Scene.Find<OcRwWeapon>() is not { ActivateTriggerZone: { Object.IsActiveInScene: true } zone })
            return;
        player.StopIn(zone);
        var offer = services().Get<UiWeaponRewardPresenter>().View;
        player.WaitUntilOrTimeout(() => offer.IsShow());
        player.Wait(1);
        if (!offer.IsShow())
            return;
        if (Shortcuts.Pay(player, offer.buttonTickets, offer.buttonReward))
            player.WaitUntilOrTimeout(() => !offer.IsShow());
        if (offer.IsShow())
            player.PressUntil(offer.buttonClose, () => !offer.IsShow(), "the offer to close");
    }

    /// <summary>Uses the ballista until a run kills nobody or no other one is possible.</summary>
    public void ManBallista(int maxRuns = 8)
    {
        var (run, button, characters) = (services().Get<BallistaRun>(), services().Get<UiBallistaView>().buttonAttack, services().Get<ICharactersController>());
        for (int runs = 0; runs < maxRuns
            && player.Loop.Scene.Find<OcBallista>() is { ActivateTriggerZone: { Object.IsActiveInScene: true } zone }; runs++)
        {
            int before = characters.Enemies.Count;
            player.WalkTo(zone.Transform.Position - new Vector3(0, 0, 3));
            player.WalkTo(zone.Transform.Position);
            player.WaitUntilOrTimeout(() => run.IsInAttackProcess);
            // The first bolt is loaded once he aims. A press that comes with the run still moves the hero.
            while (run.IsInAttackProcess && !button.Object.IsActive)
                player.HoldKeys(.1f, Key.W);
            while (run.IsInAttackProcess)
            {
                if (button.IsAvailable)
                    player.Press(button.Object);
                player.Wait(.5f);
            }
            if (characters.Enemies.Count >= before)
                return;
        }
    }

    public void Sail()
    {
        var (start, window) = (services().Get<UiBattleActivateView>(), services().Get<UiBattleActivateMapView>());
        player.OpenIn(player.Loop.Scene.Find<StartBattleTriggerZone>()!.TriggerZone, start);
        player.PressUntil(start.buttonBattleActivateTravel, window.IsShow, "the map");
        player.PressUntil(window.buttonBattleActivateMap, () => !window.buttonsGroup.IsActive || services().Get<ISceneController>().IsTravelLevel,
            "the way there");
        Arrive(static scenes => scenes.IsTravelLevel, "the island");
        Reader.Follow(services(), player.Loop.Tweens, seconds: 2);
    }

    /// <summary>Hires the recruits if they are offered and the player has a ticket. Otherwise closes the offer.</summary>
    private void AnswerRecruitsOffer()
    {
        var offer = services().Get<UiRecruitsRewardPresenter>().View;
        if (!offer.IsOpen)
            return;
        player.Wait(1);
        player.Press(offer.buttonTickets.IsAvailable ? offer.buttonTickets.Object : offer.buttonClose.Object);
    }

    /// <summary>Takes the reward. After a victory the map may ask for the next destination.</summary>
    private void GoHome(UiBattleResultBase result)
    {
        var (map, scenes) = (services().Get<UiBattleActivateMapView>(), services().Get<ISceneController>());
        player.WaitUntil(result.IsShow, "the reward");
        player.WaitUntil(() => result.Result.buttonClose.IsAvailable, "the buttons");
        if (TakesShortcuts && result.Result.largerReward.Object.IsActiveInScene)
        {
            Shortcuts.Pay(player, result.Result.largerReward.buttonTickets, result.Result.largerReward.buttonReward);
            player.Wait(4);
        }
        player.PressUntil(result.Result.buttonClose, () => !result.IsOpen, "the button that leaves the result");
        player.WaitUntil(() => !scenes.IsTravelLevel || map.IsShow() && map.homeBtn.IsAvailable, "the way home");
        player.PressUntil(map.homeBtn, () => !scenes.IsTravelLevel, "the way home");
        Arrive(static scenes => !scenes.IsTravelLevel, "home");
    }

    private void Arrive(Func<ISceneController, bool> isThere, string where)
        => player.WaitUntil(() => isThere(services().Get<ISceneController>()) && !services().Get<UiLoadingView>().IsLive && player.Loop.Input.HasStick, where);
}
