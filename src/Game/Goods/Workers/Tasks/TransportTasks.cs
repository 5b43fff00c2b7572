using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Tasks;

namespace Keepshore.Game.Goods.Workers.Tasks;

/// <summary>
/// Walks to the nearest pile with something to fetch. While there is nothing to fetch, the carrier waits; while he isn't hired, he does so at his spawn
/// point. A carrier with a load skips the walk.
/// </summary>
public sealed class BotTransporterMoveToCollectZone(float near) : WalkToTask(near)
{
    /// <summary>Pause after a search that found nothing, in frames of 1/30 second.</summary>
    private const int SearchInterval = 15;

    private CcResourceTransporter _carrier = null!;
    private UiStockErrorView? _nothingThere;
    private UiStorageErrorView? _noRoom;
    private int _nextSearch;

    protected override Vector3? Goal
        => _carrier.IsResting ? Character.Blackboard.SpawnPointPosition.Value : _carrier.ActualCollectZone?.StockZone.Transform.Position;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _carrier = Object.Require<CcResourceTransporter>();
        _nothingThere = Object.Find<UiStockErrorView>(alsoInactive: true);
        _noRoom = Object.Find<UiStorageErrorView>(alsoInactive: true);
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        _nextSearch = 0;
        if (Character.IsEmptyStack())
            _carrier.ForgetRoute();
    }

    protected override Progress OnStep()
    {
        if (!Character.IsEmptyStack())
            return Progress.Done;
        int frame = Character.Services.Clock.Frame;
        if (_carrier.IsResting)
        {
            _carrier.ForgetRoute();
            ShowNeed(isStuck: false);
        }
        else if (_carrier.ActualCollectZone is null && frame >= _nextSearch)
        {
            _nextSearch = frame + SearchInterval;
            ShowNeed(isStuck: !_carrier.ChooseRoute());
        }
        var progress = base.OnStep();
        return _carrier.ActualCollectZone is null ? Progress.Running : progress;
    }

    protected override void OnStop()
    {
        base.OnStop();
        ShowNeed(isStuck: false);
    }

    private void ShowNeed(bool isStuck)
    {
        var missing = isStuck ? _carrier.Missing : null;
        _nothingThere?.Set(missing);
        _noRoom?.Set(isStuck && missing is null);
    }
}

/// <summary>Loads the goods that are needed at the destination. Ends at once if others have taken them in the meantime.</summary>
public sealed class BotTransporterCollect : CharacterTask
{
    private bool _isLoading;

    protected override void OnEnter()
    {
        var carrier = Object.Require<CcResourceTransporter>();
        _isLoading = carrier is { ActualCollectZone: { } pile, ActualIntake: { } intake }
            && Character.DropLootFromStockZone(pile.StockZone, () => _isLoading = false, [.. carrier.GetWanted(intake)], intake.Stock);
    }

    protected override Progress OnStep() => _isLoading ? Progress.Running : Progress.Done;
}

/// <summary>Walks to where the load is needed. Ends at once without a load.</summary>
public sealed class BotTransporterMoveToDropZone(float near) : WalkToTask(near)
{
    protected override Vector3? Goal => Object.Get<CcResourceTransporter>()?.ActualIntake?.Transform.Position;

    protected override Progress OnStep() => Character.IsEmptyStack() ? Progress.Done : base.OnStep();
}

/// <summary>Unloads everything at the destination.</summary>
public sealed class BotTransporterDrop : BotUnloadTask
{
    protected override bool Unload() => Object.Get<CcResourceTransporter>()?.ActualIntake is { } intake && Character.DropLootInStock(intake.Stock, intake);
}
