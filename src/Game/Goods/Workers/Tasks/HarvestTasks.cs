using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Goods.Piles;

namespace Keepshore.Game.Goods.Workers.Tasks;

/// <summary>Chooses a worker's resource again and again, and shows when there is none.</summary>
public sealed class BotSetMiningTarget(Variable<Link<CollectedResource>> resourceObject) : CharacterTask
{
    /// <summary>Interval between two searches, in frames of 1/30 second.</summary>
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
        int frame = Character.Services.Clock.Frame;
        if (frame < _nextSearch)
            return Progress.Running;
        _nextSearch = frame + FrameCountUpdateInterval;
        resourceObject.Value = _worker.FindResource();
        _nothingLeft?.Set(resourceObject.Present is null ? _worker.Missing : null);
        return Progress.Running;
    }

    protected override void OnStop() => _nothingLeft?.Set(null);
}

/// <summary>Unloads everything onto the worker's pile, or into the machine that he supplies. What the machine doesn't take goes onto the pile too.</summary>
public sealed class BotDropLootInStockZone : BotUnloadTask
{
    protected override bool Unload() => Object.Get<CcResourceHarvest>() switch
    {
        { Converter: { } machine } when HasInputs(machine) => Character.DropLootInStock(machine.Stock, machine),
        { CollectionZone: { } pile } => Character.DropLootInStockZone(pile.StockZone),
        _ => false,
    };

    /// <summary>Whether he carries anything for the machine. His axe also hits a golden pine beside his tree, and then he has coins.</summary>
    private bool HasInputs(StockIntake machine)
    {
        for (int i = 0; i < machine.Goods.Count; i++)
        {
            if (Character.GetLootAnimationsFromStackByCurrencyId(machine.Goods[i]).Count > 0)
                return true;
        }
        return false;
    }
}
