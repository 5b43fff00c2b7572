using System.Globalization;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.World;
using R3;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Is reached as soon as it starts, for a reward between others.</summary>
public sealed class StubMission : Mission
{
    public override void Init() => Complete();

    public override float GetProgressValue() => 1;

    public override string GetProgressBarText() => "1/1";
}

/// <summary>The player has come. One who is only passing does not count.</summary>
public sealed class MissionGameLaunch(Clock clock) : AMissionCollectEventXTimes
{
    private static readonly TimeSpan Stay = TimeSpan.FromSeconds(1);

    protected override void CollectEvents(Action onEvent) => Observable.Timer(Stay, clock.GameTime).Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Missions of the story, whichever way they end. The way to the current one is the way to this.</summary>
public sealed class MissionCompleteXMissions(IMissionsController missions) : AMissionCollectEventXTimes
{
    public override void FlyToTarget(Action? complete)
    {
        if (missions.CurrentMission is { IsDispose: false } goal)
            goal.FlyToTarget(complete);
        else
            complete?.Invoke();
    }

    protected override void CollectEvents(Action onEvent) => missions.OnCurrentMissionComplete.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Counts what is done in the hero's window, so that is where the way leads.</summary>
public abstract class AMissionGear(UiCharacterUpgradeViewPresenter window) : AMissionCollectEventXTimes
{
    public sealed override void FlyToTarget(Action? complete)
    {
        window.Open(EFeatureUnlockType.Equipment);
        complete?.Invoke();
    }
}

public sealed class MissionMergeEquipmentXTimes(IInventoryItemsProvider inventory, UiCharacterUpgradeViewPresenter window) : AMissionGear(window)
{
    protected override void CollectEvents(Action onEvent) => inventory.OnMerge.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionUpgradeEquipmentXTimes(IInventoryItemsProvider inventory, UiCharacterUpgradeViewPresenter window) : AMissionGear(window)
{
    protected override void CollectEvents(Action onEvent) => inventory.OnUpgrade.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Chests of the shop.</summary>
public sealed class OpenXChests(IShopChestController chests) : AMissionCollectEventXTimes
{
    protected override void CollectEvents(Action onEvent) => chests.OnClaim.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Orders filled at the board beside the trade tent; skipped ones do not count. The panel tells what the next one asks for.</summary>
public sealed class MissionCompleteXOrders(IBuildingsProvider buildings, IMarketOrdersService orders) : AMissionCollectEventXTimes
{
    private OrderFromBoard? _next;
    private IReadOnlyList<CurrencyAmount> _required = [];

    protected override void CollectEvents(Action onEvent)
    {
        if (buildings.GetTradeTent() is not { } tent)
        {
            CompleteWithError($"Mission {MissionData} not found tradeTent building");
            return;
        }
        orders.OnClaim.Where(static order => !order.IsSkipped).Subscribe(_ => onEvent()).TiedTo(Disposable);
        LeadTo((tent.BuildingView.BuildingView.Object.Get<OcMarketOrders>()?.ActivateTriggerZone ?? tent.TradeTent.Data.PlayerActivateTriggerZone).Object, ChooseNext);
    }

    /// <summary>One that could be filled, or else the first on the board.</summary>
    private IReadOnlyList<CurrencyAmount> ChooseNext()
    {
        var open = orders.ActiveOrders.Where(static order => !order.IsClaim).ToList();
        var next = open.Find(orders.HasResources) ?? open.FirstOrDefault();
        if (next != _next)
        {
            (_next, _required) = (next, [.. (next?.Requires ?? []).Select(line => Purse.Some(line.Id, line.Amount))]);
            HideResources();
            ShowResources(_required);
        }
        return _required;
    }
}

/// <summary>Asks for a level of the player. Battles bring the most experience, so the arrow leads there.</summary>
public sealed class MissionGetLevelX(IPlayerService player, Scene scene) : Mission
{
    private int _required;

    private int Level => Math.Min(player.Player.Level.CurrentValue, _required);

    public override void Init()
    {
        if (!int.TryParse(MissionData.ParamX, CultureInfo.InvariantCulture, out _required))
        {
            CompleteWithError($"Mission {MissionData} ParamX is not valid");
            return;
        }
        player.OnLevelUp.Prepend(Level).Subscribe(_ => Rise()).TiedTo(Disposable);
        if (!IsDispose)
            PointAt(scene.Find<StartBattleTriggerZone>()?.TriggerZone.Object);
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentCulture, CaptionTemplate, _required);

    public override float GetProgressValue() => (float)Level / _required;

    public override string GetProgressBarText() => $"{Level}/{_required}";

    private void Rise()
    {
        UpdateProgress();
        if (Level >= _required)
            Complete();
    }
}

/// <summary>Asks for a thing in the world that gives something when it is taken. One that is gone already was taken.</summary>
public sealed class MissionPickupInteractiveObjectX(IBuildingsProvider provider, GiveItemOnDestroySystem gifts) : Mission
{
    private bool _hasIt;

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

    public override string GetCaption() => string.Format(CultureInfo.CurrentCulture, CaptionTemplate, Words.Get(MissionData.ParamX));

    public override float GetProgressValue() => _hasIt ? 1 : 0;

    public override string GetProgressBarText() => _hasIt ? "1/1" : "0/1";

    /// <summary>The last one of this name.</summary>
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
        _hasIt = true;
        CompleteWithProgress();
    }
}
