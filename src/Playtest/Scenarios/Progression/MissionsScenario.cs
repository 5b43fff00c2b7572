using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Progression;

/// <summary>
/// Does what the goals say, to check that they lead on: gets the goods that they name, walks to their arrow, and presses a goal without one.
/// Reaches the first twenty goals, with a restart after every third.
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
        if (Services.Get<UiBattleActivateView>().IsShow())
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
            .FirstOrDefault(item => item.Object.IsActive && item.textAmount.Tint == lacking.colorNotEnough) is { Amount: var missing })
        {
            Keen.Gather(missing.Id, missing.Amount);
        }
        else if (active.IsShow() && Services.Get<IMissionsController>().CurrentMission is MissionSpendXResOfTypeYInZ { IsDispose: false } delivery
            && delivery.GetRewardForUiOffer() is { } goods && Purse.GetAmount(goods.Id) == 0)
        {
            Keen.Gather(goods.Id, goods.Amount);
        }
        else if (active.IsShow() && Player.Loop.Director.IsIdle && Player.Loop.Scene.Find<TargetIndicatorBase>() is { Object.Parent: { } target })
        {
            var pile = Player.Loop.Scene.FindAll<OcCollectionZone>().Find(pile => pile.CollectTriggerZone.Object == target);
            GoTo((pile?.CollectTriggerZone.Object ?? target).Transform.Position);
            Player.Wait(2);
            // Nothing may lie on the pile yet.
            if (pile is not null)
                Keen.GatherFor(Services.Get<IMissionsController>().CurrentMission!.MissionData.ParamY, 20);
        }
        else if (active.IsShow() && active.buttonFlyToTarget.IsAvailable)
        {
            Player.Press(active.buttonFlyToTarget.Object);
        }
        Player.Wait(.5f);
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
    /// Fills an order for wood if there is one, otherwise the first. If goods are missing, leaves it open and gets its first good.
    /// </summary>
    private void FillOrder()
    {
        var view = Services.Get<UiTradeOffersView>();
        Player.Wait(.7f);
        Shot("orders");
        var offers = view.portraitCollectionView.GetItems();
        var offer = offers.FirstOrDefault(static item => item.Order is { IsClaim: false, Requires: [{ Id: "Wood" }] }) ?? offers[0];
        var good = offer.Order!.Requires![0];
        Player.Press(offer.selectBtn.Object);
        Player.Wait(.3f);
        bool hasAll = view.claimRewardBtn.IsAvailable;
        Player.Press(hasAll ? view.claimRewardBtn.Object : view.CloseBtn.Object);
        Player.Wait(1);
        if (!hasAll)
            Keen.Gather(good.Id!, good.Amount);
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
