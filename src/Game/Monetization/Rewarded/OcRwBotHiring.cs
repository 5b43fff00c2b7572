/*
 * Switches the carriers of a building between resting and working, depending on when they were
 * last hired. SetUp connects a post to its trigger zone and to the events that can change its
 * state. Hire stores the present time in the save, and Update derives the zone, the sign and the
 * carriers from the save, the config and the building level. Since Update keeps no state of its
 * own, it can run at any time.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Services;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>
/// Lets the carriers of a building rest until the player hires them for a limited time. The save contains the time at which he
/// hired them.
/// </summary>
public sealed class RwBotHiringAddedReactiveSystem(
    GameContext context, ITimerMainLevelController timer, Claims claims, StandingClaims standing, IGameDataController data, GameConfig config)
    : BuildingRoleSystem<OcRwBotHiring, RwBotHiringComponent>(context)
{
    private const string AdPlacement = "ad_rewarded_hire_transporter";

    /// <summary>
    /// Keyed by the Guid of the building; a building without an entry has not been hired for yet.
    /// </summary>
    private Dictionary<string, RwBotHiringVo> Posts => data.CurrentGameData.LevelVo.RwBotHiring;
    /// <summary>
    /// In seconds; the cast cuts off a fraction.
    /// </summary>
    private int Duration => (int)config.GetAdConfigData().RwTransportersDuration;

    protected override void SetUp(BuildingView building, OcRwBotHiring post)
    {
        standing.Offer(post.ActivateTriggerZone, AdPlacement, () => Hire(post));
        // A carrier that joins later has to be told whether to rest.
        post.Carriers.OnAddBot.Subscribe(_ => Update(post)).TiedTo(post);
        building.OnLevelChange.Subscribe(_ => Update(post)).TiedTo(post);
        timer.OnUpdateTimePassedSeconds.Subscribe(_ => Update(post)).TiedTo(post);
        // Sets the state restored from the save without waiting for the first event.
        Update(post);
    }

    private void Hire(OcRwBotHiring post)
    {
        // Replaces an earlier entry, so the full duration starts again.
        Posts[post.Building.Guid] = new RwBotHiringVo { LastUsedTime = timer.TimePassedSeconds };
        Update(post);
    }

    private void Update(OcRwBotHiring post)
    {
        bool isOpen = post.Building.Level > 0 && config.GetAdConfigData().RwTransportersEnabled;
        // With a duration of 300, carriers hired 120 seconds ago have 180 left, and the sign gets
        // a progress of 1 - 180 / 300 = 0.4. At 300 seconds nothing is left and the offer returns.
        long left = isOpen && Posts.TryGetValue(post.Building.Guid, out var hired) ? Duration - timer.SecondsSince(hired.LastUsedTime) : 0;
        bool isOffered = isOpen && left <= 0;
        // Holds only when the zone is about to appear, so the offer is reported once per
        // appearance and not on each timer update. It has to be checked before Show activates the
        // zone.
        if (isOffered && !post.ActivateTriggerZone.Object.IsActive)
        {
            // A hero who still stands there hasn't agreed to pay again.
            post.ActivateTriggerZone.SetFirstActivate();
            claims.ReportSeen(AdPlacement);
        }
        post.ActivateTriggerZone.Show(isOffered);
        post.Sign.Object.IsActive = isOpen;
        if (left > 0)
            post.Sign.ShowTimeLeft(left, 1 - (float)left / Duration);
        else
            post.Sign.ShowOffer(TimeUtils.ToHmsString((long)Duration), claims, AdPlacement);
        // When hiring is disabled, carriers work free of charge.
        foreach (var carrier in post.Carriers.GetBots())
            carrier.Entity.CharacterResourceTransporter.Data.IsResting = isOffered;
    }
}

/// <summary>A post where carriers wait to be hired.</summary>
public sealed class OcRwBotHiring : Role<OcRwBotHiring, RwBotHiringComponent>
{
    public required TriggerZone ActivateTriggerZone { get; init; }

    public required UiRewardedResourcesView Sign { get; init; }
    public BuildingView Building => Entity.Building;
    public OcProductionTransporterBot Carriers => Entity.ProductionResourcesTransportBot.Data;
}

[Game(35)]
public sealed class RwBotHiringComponent : DataComponent<OcRwBotHiring>;
