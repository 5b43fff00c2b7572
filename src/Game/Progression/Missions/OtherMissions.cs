using System.Globalization;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Shop;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Completes as soon as it starts. A table can use it for a reward between other missions.</summary>
public sealed class StubMission : Mission
{
    public const string Kind = "DummyMission";

    public override void Init() => Complete();

    public override float GetProgressValue() => 1;

    public override string GetProgressBarText() => "1/1";
}

/// <summary>Counts the starts of a level, at home or on an island, after which the player stays for a moment.</summary>
public sealed class MissionGameLaunch(Clock clock) : AMissionCollectEventXTimes
{
    public const string Kind = "GameLaunch";

    private static readonly TimeSpan MinStay = TimeSpan.FromSeconds(1);

    protected override void CollectEvents(Action onEvent) => Observable.Timer(MinStay, clock.GameTimers).Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>
/// Requires missions of the story to end, whatever their result. The way leads to the target of the current one. After the last one, it leads to journeys,
/// since each return brings another.
/// </summary>
public sealed class MissionCompleteXMissions(IMissionsController missions, Scene scene) : AMissionCountInBattle(scene)
{
    public const string Kind = "Complete_X_Missions";

    public override void FlyToTarget(Action? complete)
    {
        if (missions.GetCurrentMissionIndex() > missions.GetMaxMissionIndex())
            base.FlyToTarget(complete);
        else
            missions.FlyToCurrent(this, complete);
    }

    protected override void CollectEvents(Action onEvent) => missions.OnCurrentMissionComplete.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Counts work on the hero's gear. The way there is his window.</summary>
public abstract class AMissionCountGearWork(UiCharacterUpgradeViewPresenter window) : AMissionCollectEventXTimes
{
    public sealed override void FlyToTarget(Action? complete)
    {
        window.Open(EFeatureUnlockType.Equipment);
        complete?.Invoke();
    }
}

public sealed class MissionMergeEquipmentXTimes(IInventoryItemsProvider inventory, UiCharacterUpgradeViewPresenter window) : AMissionCountGearWork(window)
{
    public const string Kind = "MergeEquipment_X_Times";

    protected override void CollectEvents(Action onEvent) => inventory.OnMerge.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionUpgradeEquipmentXTimes(IInventoryItemsProvider inventory, UiCharacterUpgradeViewPresenter window) : AMissionCountGearWork(window)
{
    public const string Kind = "UpgradeEquipment_X_Times";

    protected override void CollectEvents(Action onEvent) => inventory.OnUpgrade.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Requires chests or gifts in the shop to be taken. Until the shop opens, the way leads to the target of the story's mission.</summary>
public sealed class OpenXChests(IShopChestController chests, UiShopViewPresenter shop, IFeatureUnlockController features, IMissionsController missions)
    : AMissionCollectEventXTimes
{
    public const string Kind = "Open_X_Chests";

    public override void FlyToTarget(Action? complete)
    {
        if (!features.IsFeatureActive(EFeatureUnlockType.Shop))
        {
            missions.FlyToCurrent(this, complete);
            return;
        }
        shop.Open();
        complete?.Invoke();
    }

    protected override void CollectEvents(Action onEvent) => chests.OnClaim.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Requires orders at the board beside the trade tent to be filled. Declined ones don't count.</summary>
public sealed class MissionCompleteXOrders(IBuildingsProvider buildings, IMarketOrdersService orders) : AMissionCollectEventXTimes
{
    public const string Kind = "Complete_X_Orders";

    protected override void CollectEvents(Action onEvent)
    {
        if (buildings.GetTradeTent() is not { } tent)
        {
            CompleteWithError($"Mission {MissionData} not found tradeTent building");
            return;
        }
        orders.OnClaim.Where(static order => !order.IsSkipped).Subscribe(_ => onEvent()).TiedTo(Disposable);
        PointAt((tent.Building.Object.Get<OcMarketOrders>()?.ActivateTriggerZone ?? tent.TradeTent.Data.PlayerActivateTriggerZone).Object);
    }
}

/// <summary>Requires a player level. The arrow leads to battles, which bring experience.</summary>
public sealed class MissionGetLevelX(IPlayerService player, Scene scene) : Mission
{
    public const string Kind = "GetLevel_X";

    private int _required;

    private int Level => Math.Min(player.Player.Level.CurrentValue, _required);

    public override void Init()
    {
        if (!int.TryParse(MissionData.ParamX, CultureInfo.InvariantCulture, out _required))
        {
            CompleteWithError($"Mission {MissionData} ParamX is not valid");
            return;
        }
        player.OnLevelUp.Prepend(Level).Subscribe(_ => CheckLevel()).TiedTo(Disposable);
        if (IsDispose)
            return;
        PointAt(scene.Find<StartBattleTriggerZone>()?.TriggerZone.Object);
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentUICulture, CaptionTemplate, _required);

    public override float GetProgressValue() => (float)Level / _required;

    public override string GetProgressBarText() => $"{Level}/{_required}";

    private void CheckLevel()
    {
        UpdateProgress();
        if (Level >= _required)
            Complete();
    }
}

/// <summary>Requires the player to open or destroy an object that gives something, such as a crate. If it no longer exists, the mission is completed.</summary>
public sealed class MissionPickupInteractiveObjectX(IBuildingsProvider provider, GiveItemOnDestroySystem gifts) : Mission
{
    public const string Kind = "Pickup_Interactive_Object_X";

    private bool _isTaken;

    public override void Init()
    {
        if (MissionData.ParamX.Length == 0)
        {
            CompleteWithError($"{nameof(MissionPickupInteractiveObjectX)} ParamX is is not valid for mission : {MissionData}");
            return;
        }
        if (Find(provider, MissionData.ParamX) is not { } thing)
        {
            Take();
            return;
        }
        PointAt(thing.GetObject());
        gifts.OnGive.Where(given => given == thing).Subscribe(_ => Take()).TiedTo(Disposable);
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentUICulture, CaptionTemplate, Words.Get(MissionData.ParamX));

    public override float GetProgressValue() => _isTaken ? 1 : 0;

    public override string GetProgressBarText() => _isTaken ? "1/1" : "0/1";

    /// <summary>Returns the last object with this name.</summary>
    internal static GameEntity? Find(IBuildingsProvider provider, string name)
    {
        GameEntity? found = null;
        foreach (var entity in provider.GetGiveItemOnDestroy())
        {
            if (entity.GetObject().Name == name)
                found = entity;
        }
        return found;
    }

    private void Take()
    {
        _isTaken = true;
        CompleteWithProgress();
    }
}
