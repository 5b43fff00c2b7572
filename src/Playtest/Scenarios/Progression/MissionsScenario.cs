using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Playtest.Scenarios.Progression;

/// <summary>
/// Plays without prior knowledge, to check that the goals explain themselves: walks to the arrow, presses missing goods in the panel to see where to get
/// them, and does what is possible there. Reaches the first twenty goals, with a restart after every third.
/// </summary>
internal sealed class MissionsScenario : SailorScenario
{
    private const int Goals = 20, GoalsPerSession = 3;
    private const float GoalTimeout = 900;

    private UiMissionsView Panel => Services.Get<UiMissionsView>();
    private int Reached => Services.Get<IMissionsController>().GetCurrentMissionIndex();

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        while (Reached < Goals)
        {
            Reach(Reached + 1);
            if (Reached % GoalsPerSession > 0)
                continue;
            int before = Reached;
            Player.Wait(1);
            Restart();
            Arrive(SceneNames.Home);
            Check(Reached == before, $"After the restart {Reached} goals are reached, and {before} before it");
        }
    }

    private void Reach(int goal)
    {
        double start = Player.Loop.Clock.Realtime;
        string words = "";
        while (Reached < goal)
        {
            Check(Player.Loop.Clock.Realtime - start < GoalTimeout, $"Goal {goal} was not reached in time: {words}");
            if (words.Length == 0 && Panel.uiMissionActiveView.IsShow())
            {
                words = Panel.uiMissionActiveView.textCaption.Text;
                Player.Wait(.8f);
                Shot($"{goal:00}-goal");
            }
            DoNextStep(goal);
        }
        Console.WriteLine($"{goal}: {words}, {Player.Loop.Clock.Realtime - start:0} s");
    }

    private void DoNextStep(int goal)
    {
        var (active, done) = (Panel.uiMissionActiveView, Panel.uiMissionDoneView);
        var lacking = active.uiMissionResourcesView;
        if (Services.Get<UiBattleActivateMapView>().IsShow())
        {
            Conquer("first");
        }
        else if (Services.Get<UiTradeOffersView>().IsShow())
        {
            FillOrder();
        }
        else if (Services.Get<UiCharacterUpgradeView>().IsShow())
        {
            Learn();
        }
        else if (done.IsShow() && done.buttonGetReward.IsInteractable)
        {
            Player.Wait(.6f);
            Shot($"{goal:00}-reward");
            Player.Press(done.buttonGetReward.Object);
            Player.Wait(.7f);
            Shot($"{goal:00}-taken");
        }
        else if (active.IsShow() && lacking.collectionCurrencyView.GetItems()
            .FirstOrDefault(item => item.Object.IsActive && item.textAmount.Tint == lacking.colorNotEnough) is { } missing)
        {
            Fetch(missing);
        }
        else if (active.IsShow() && Player.Loop.Director.IsIdle && Player.Loop.Scene.Find<TargetIndicatorBase>() is { Object.Parent: { } target })
        {
            GoTo(target.Transform.Position);
            Player.Wait(2);
            // A new player collects wood first, even when no goal asks for it yet.
            if (target.Get<TriggerZone>() is { Use: ZoneUse.Gives })
                Supply(target.Transform.Position);
            else if (Count("Wood") == 0)
                Chop(20);
        }
        Player.Wait(.5f);
    }

    /// <summary>Goes to the place that the camera shows. The good is there, or a stall or a machine that gives it for wood.</summary>
    private void Fetch(UiMissionResourceItem missing)
    {
        var director = Player.Loop.Director;
        long before = Count(missing.Amount.Id);
        Player.WaitUntil(() => director.IsIdle, "the end of the camera flight");
        Player.Press(missing.button.Object);
        var (start, place) = (Player.Hero.Transform.Position, Player.Hero.Transform.Position);
        Player.WaitUntil(() =>
        {
            var seen = director.Focus.Transform.Position;
            if (Vector3.Distance(seen, start) > Vector3.Distance(place, start))
                place = seen;
            return director.IsIdle;
        }, "the camera's return");
        GoTo(place);
        Player.Wait(3);
        if (missing.Amount.Id == "Wood")
            Chop(missing.Amount.Amount);
        else if (Count(missing.Amount.Id) == before)
            Supply(place);
    }

    /// <summary>Brings wood to the stall or the machine at a place, if there is one, stays for its customers, and takes what lies there then.</summary>
    private void Supply(Vector3 place)
    {
        if (Count("Wood") < 3)
            Chop(30);
        if (Player.Loop.Scene.FindAll<TriggerZone>().Where(static zone => zone.Use == ZoneUse.Takes)
            .MinBy(zone => Vector3.Distance(zone.Transform.Position, place)) is not { } intake)
            return;
        GoTo(intake.Transform.Position);
        Player.Wait(8);
        GoTo(Player.Loop.Scene.FindAll<OcCollectionZone>().MinBy(pile => Vector3.Distance(pile.CollectTriggerZone.Transform.Position, place))!
            .CollectTriggerZone.Transform.Position);
        Player.Wait(2);
    }

    private long Count(string currency) => Services.Get<ICurrencyController>().GetAmount(currency);

    private void Chop(long amount)
    {
        while (Count("Wood") < amount)
        {
            var place = Player.Hero.Transform.Position;
            GoTo(Player.Loop.Scene.FindAll<CollectedResource>().Where(static thing => thing is { CanCollect: true, CollectedCurrency.Id: "Wood" })
                .MinBy(thing => Vector3.Distance(thing.Transform.Position, place))!.Transform.Position);
            Player.Wait(1);
        }
    }

    /// <summary>
    /// Walks into a zone, or up to a thing that can be gathered. A zone may ignore a hero who stood there before it appeared, so he takes a
    /// step first.
    /// </summary>
    private void GoTo(Vector3 place)
    {
        const float GatherDistance = 1.5f;
        if (Vector3.Distance(Player.Hero.Transform.Position, place) < GatherDistance
            && Player.Hero.Require<CharacterView>().TriggerZone is not { IsActive: true })
            Player.HoldKeys(.3f, Key.S);
        bool isGatherable = Player.Loop.Scene.FindAll<CollectedResource>().Exists(thing => Vector3.Distance(thing.Transform.Position, place) < .5f);
        Player.WalkTo(place, isGatherable ? GatherDistance : .5f);
    }

    /// <summary>
    /// Fills an order for wood if there is one, otherwise the first. If goods are missing, leaves it open and chops wood, up to the amount of its first
    /// good.
    /// </summary>
    private void FillOrder()
    {
        var view = Services.Get<UiTradeOffersView>();
        Player.Wait(.7f);
        Shot("orders");
        var offers = view.portraitCollectionView.GetItems();
        var offer = offers.FirstOrDefault(static item => item.Order is { IsClaim: false, Requires: [{ Id: "Wood" }] }) ?? offers[0];
        long amount = offer.Order!.Requires![0].Amount;
        Player.Press(offer.selectBtn.Object);
        Player.Wait(.3f);
        bool hasAll = view.claimRewardBtn.IsAvailable;
        Player.Press(hasAll ? view.claimRewardBtn.Object : view.CloseBtn.Object);
        Player.Wait(1);
        if (!hasAll)
            Chop(amount);
    }

    /// <summary>Buys the lesson that the panel names, if the purse is sufficient.</summary>
    private void Learn()
    {
        var window = Services.Get<UiCharacterUpgradeView>();
        Player.Wait(.7f);
        Shot("lessons");
        var lesson = window.Object.FindAll<UiCharUpgradeItemView>().Find(row => Panel.uiMissionActiveView.textCaption.Text.Contains(row.textCaption.Text));
        if (lesson is { buttonUpgrade.IsAvailable: true })
            Player.Press(lesson.buttonUpgrade.Object);
        Player.Wait(.7f);
        Close(window);
    }
}
