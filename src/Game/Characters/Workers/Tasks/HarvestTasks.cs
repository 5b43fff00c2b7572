using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Economy.Harvest;

namespace Keepshore.Game.Characters.Workers.Tasks;

/// <summary>Chooses a resource for a worker and reserves it. He keeps it until it is used up or the task ends.</summary>
public sealed class BotSetMiningTarget(Variable<Link<CollectedResource>> resourceObject) : CharacterTask
{
    /// <summary>Pause after a search that found nothing, in frames of 1/30 second.</summary>
    private const int FrameCountUpdateInterval = 30;

    private CcResourceHarvest _worker = null!;
    private UiStockErrorView? _nothingLeft;
    private int _nextSearch;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _worker = Object.Require<CcResourceHarvest>();
        _nothingLeft = Object.Find<UiStockErrorView>(alsoInactive: true);
    }

    protected override Progress OnStep()
    {
        var current = resourceObject.Present;
        int frame = Character.Services.Clock.Frame;
        if (current is { CanCollect: true } || current is null && frame < _nextSearch)
            return Progress.Running;
        _nextSearch = frame + FrameCountUpdateInterval;
        Take(_worker.FindResource());
        _nothingLeft?.Set(resourceObject.Present is null ? _worker.Missing : null);
        return Progress.Running;
    }

    protected override void OnStop()
    {
        Take(null);
        _nothingLeft?.Set(null);
    }

    private void Take(CollectedResource? next)
    {
        if (resourceObject.Present is { } former && former.Worker == Character)
            former.Worker = null;
        next?.Worker = Character;
        resourceObject.Value = next;
    }
}

/// <summary>Unloads everything onto the worker's pile.</summary>
public sealed class BotDropLootInStockZone : BotUnloadTask
{
    protected override bool Unload() => Object.Get<CcResourceHarvest>()?.CollectionZone is { } pile && Character.DropLootInStockZone(pile.StockZone);
}
