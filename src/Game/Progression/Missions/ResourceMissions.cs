using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Requires an amount of a currency to be received or spent.</summary>
public abstract class AMissionResources : Mission
{
    private long _accumulated;

    protected CurrencyAmount Goal { get; private set; } = new(null, 0);

    /// <summary>The amount that was received or spent, without what exceeds the goal.</summary>
    protected long Counted => Math.Clamp(_accumulated, 0, Goal.Amount);

    public sealed override void Init()
    {
        if (!int.TryParse(MissionData.ParamX, CultureInfo.InvariantCulture, out int amount))
        {
            CompleteWithError($"{GetType().Name} ParamX is not valid for mission : {MissionData}");
            return;
        }
        if (!Purse.TryParseCurrency(MissionData.ParamY, amount, out var goal))
        {
            CompleteWithError($"{GetType().Name} ParamY is not valid for mission : {MissionData}");
            return;
        }
        Goal = goal;
        Follow();
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentUICulture, CaptionTemplate, Words.Get(Goal.Currency!.GetCaptionForLocalize));

    public override float GetProgressValue() => (float)Counted / Math.Max(1, Goal.Amount);

    public override string GetProgressBarText() => Counted.OutOf(Goal.Amount);

    public override CurrencyAmount? GetRewardForUiOffer() => Goal;

    public override void SetProgress(float progress)
    {
        _accumulated = (long)Math.Round(Goal.Amount * (double)progress);
        if (_accumulated >= Goal.Amount)
            CompleteWithProgress();
    }

    /// <summary>Starts to count, and points at the target.</summary>
    protected abstract void Follow();

    /// <summary>Updates the arrow. Called after each counted amount that didn't complete the mission.</summary>
    protected virtual void Refresh()
    {
    }

    /// <summary>Adds an amount to the progress. Other currencies are ignored.</summary>
    protected void Count(CurrencyAmount amount)
    {
        if (amount.Id != Goal.Id)
            return;
        // Refunds are negative, and may be older than the mission.
        _accumulated = Math.Max(0, _accumulated + amount.Amount);
        if (_accumulated >= Goal.Amount)
        {
            CompleteWithProgress();
            return;
        }
        UpdateProgress();
        Refresh();
    }
}

/// <summary>Requires an amount to be received. The arrow can lead to a building that makes it.</summary>
public abstract class AMissionGain(IResourceTargetProvider targets) : AMissionResources
{
    private OcCollectionZone? _pile;
    private IDisposable? _changes;

    protected IResourceTargetProvider Targets => targets;

    /// <summary>Updates the arrow from now on when the goods of a building change, since it then may have to lead to its other mark.</summary>
    protected void FollowGoods(GameEntity maker)
    {
        if (maker.BuildingCollectionZone.Data is not { } pile || pile == _pile)
            return;
        _pile = pile;
        _changes?.Dispose();
        var inputs = maker.HasResourceConverter ? maker.ResourceConverter.Data.Stock.OnChange : Observable.Empty<string>();
        _changes = pile.Stock.OnChange.Merge(inputs).Subscribe(_ => Refresh()).TiedTo(Disposable);
    }
}

/// <summary>Requires an amount from any source. The arrow leads to one of them.</summary>
public class MissionGetXResOfTypeY(
    ICharactersController characters, ICollectedResourceController resources, IBuildingsProvider buildings, IResourceTargetProvider targets)
    : AMissionGain(targets)
{
    public const string Kind = "Get_X_ResOfType_Y";

    public sealed override void CountBattleRewards(IReadOnlyDictionary<string, long> rewards)
        => Count(new CurrencyAmount(Goal.Currency, rewards.GetValueOrDefault(Goal.Id)));

    protected sealed override void Follow()
    {
        Purse.OnCurrencyAdd.Subscribe(Count).TiedTo(Disposable);
        characters.OnStack.Subscribe(Count).TiedTo(Disposable);
        resources.OnRepair.Subscribe(_ => Refresh()).TiedTo(Disposable);
        Refresh();
    }

    protected override void Refresh()
    {
        // For a hero who has fallen, there is no source until he returns.
        if (characters.PlayerMain is null)
            return;
        if (FindSource() is { } source)
            PointAt(source);
        else
            DestroyIndicator();
        CheckIndicatorSkippedComplete();
    }

    private SceneObject? FindSource()
    {
        if (Goal.Id == GameConfig.REGULAR_COINS && buildings.GetCashier() is { Building.Level: > 0 } cashier)
            return cashier.BuildingCollectionZone.Data.CollectTriggerZone.Object;
        if (Targets.GetNearestMiningResourceByType(Goal.Id) is { } nearest)
            return nearest.Object;
        if (Targets.GetProductionCurrenciesBuildings(Goal.Id) is { } maker)
            FollowGoods(maker.Entity);
        return Targets.GetTargetBuildingArrowTransformRoot(Goal.Id);
    }
}

/// <summary>Teaches the player to gather: the arrow leads only to resources in the world. Completes if there are none, so that he isn't stuck.</summary>
public sealed class MissionGetXResOfTypeYTutorial(
    ICharactersController characters, ICollectedResourceController resources, IBuildingsProvider buildings, IResourceTargetProvider targets)
    : MissionGetXResOfTypeY(characters, resources, buildings, targets)
{
    public new const string Kind = "Get_X_ResOfType_Y_Tutorial";

    protected override void Refresh()
    {
        if (Targets.GetNearestMiningResourceByType(Goal.Id) is { } nearest)
            PointAt(nearest.Object);
        else
            CompleteWithProgress();
    }
}

/// <summary>Requires an amount from the pile of one building.</summary>
public sealed class MissionGetXResOfTypeYFromZ(IBuildingsProvider buildings, IResourceTargetProvider targets) : AMissionGain(targets)
{
    public const string Kind = "Get_X_ResOfType_Y_From_Z";

    private BuildingView? Building => buildings.GetBuildingViewById(MissionData.ParamZ);

    public override string GetCaption()
        => string.Format(CultureInfo.CurrentUICulture, CaptionTemplate, Words.GetInside(Goal.Currency!.GetCaptionForLocalize), Building?.GetCaptionLocalize());

    /// <summary>Returns exact numbers, since a single load wouldn't change an abbreviated one.</summary>
    public override string GetProgressBarText() => string.Create(CultureInfo.CurrentUICulture, $"{Counted}/{Goal.Amount}");

    protected override void Follow()
    {
        if (Building?.Entity is not { } entity)
        {
            CompleteWithError($"{nameof(MissionGetXResOfTypeYFromZ)} not found building for buildingDataId : {MissionData.ParamZ}");
            return;
        }
        if (!entity.HasBuildingCollectionZone)
        {
            CompleteWithError($"{nameof(MissionGetXResOfTypeYFromZ)} not found collect zone for : {MissionData.ParamZ}");
            return;
        }
        entity.BuildingCollectionZone.Data.OnCollectCurrency.Subscribe(Count).TiedTo(Disposable);
        FollowGoods(entity);
        Refresh();
        CheckIndicatorSkippedComplete();
    }

    protected override void Refresh() => PointAt(Targets.GetPlaceForProduct(Building!.Entity));
}

/// <summary>Requires an amount to be spent anywhere. The arrow leads to the building that the table names.</summary>
public class MissionSpendXResOfTypeYInZ(IBuildingsProvider buildings, IResourceTargetProvider targets) : AMissionResources
{
    public const string Kind = "Spend_X_ResOfType_Y_In_Z";

    private SceneObject? _destination;

    protected IResourceTargetProvider Targets => targets;

    /// <summary>Where the arrow leads now.</summary>
    protected virtual SceneObject? Target => _destination;

    protected override void Follow()
    {
        if (buildings.GetBuildingViewById(MissionData.ParamZ) is not { } building)
        {
            CompleteWithError($"{GetType().Name} not found building for buildingDataId : {MissionData.ParamZ}");
            return;
        }
        Purse.OnCurrencySpend.Subscribe(Count).TiedTo(Disposable);
        _destination = targets.GetSpendPoint(building.Entity) ?? building.Object;
        PointAt(Target);
        CheckIndicatorSkippedComplete();
    }
}

/// <summary>
/// Leads a player who has too little to where he can gather it. Completes early when nothing is left to gather, so that he isn't stuck. It still starts if
/// he has the whole amount.
/// </summary>
public sealed class MissionSpendXResOfTypeYInZTutorial(IBuildingsProvider buildings, IResourceTargetProvider targets)
    : MissionSpendXResOfTypeYInZ(buildings, targets)
{
    public new const string Kind = "Spend_X_ResOfType_Y_In_Z_Tutorial";

    protected override SceneObject? Target
        => Purse.HasCurrency(Goal.Id, Goal.Amount - Counted) ? base.Target : Targets.GetNearestMiningResourceByType(Goal.Id)?.Object ?? base.Target;

    protected override void Follow()
    {
        if (!Purse.HasCurrency(Goal) && Targets.GetNearestMiningResourceByType(Goal.Id) is null)
        {
            CompleteWithProgress();
            return;
        }
        Purse.OnCurrencyAdd.Subscribe(_ => PointAt(Target)).TiedTo(Disposable);
        base.Follow();
    }

    protected override void Refresh()
    {
        if (Targets.GetNearestMiningResourceByType(Goal.Id) is null)
            CompleteWithProgress();
        else
            PointAt(Target);
    }
}
