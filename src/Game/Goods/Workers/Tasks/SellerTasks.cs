using Keepshore.Engine.Behaviour;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Workers.Tasks;

/// <summary>Waits until a queue has no seller, and takes it.</summary>
public sealed class BotSellerSetTradeTent : Node
{
    protected override Progress OnStep() => Object.Require<CcSeller>().SetWithoutSeller() ? Progress.Done : Progress.Running;
}

/// <summary>Walks to the place from which the seller serves his queue, and looks at his building there.</summary>
public sealed class BotSellerMoveToSellPoint(Variable<Link<SceneObject>> lookedAt) : WalkToTask(near: .1f)
{
    private ICharacterFormationProvider _market = null!;
    private OcTradeTentLevelData? _queue;

    protected override Vector3? Goal => _queue?.SellPoint.Transform.Position;

    protected override void OnEnter()
    {
        base.OnEnter();
        var seller = Object.Require<CcSeller>();
        _market = seller.CharacterFormationProvider!;
        _queue = _market.GetDataByCharacterFormation(seller.CharacterFormation!);
    }

    protected override Progress OnStep()
    {
        var progress = base.OnStep();
        if (progress == Progress.Done)
            lookedAt.Value = _market.Entity.Building.Object;
        return progress;
    }
}

/// <summary>Plays the selling animation at each purchase in the seller's building.</summary>
public sealed class BotSellerPurchaseProcess : CharacterTask
{
    private IDisposable _sales = Disposable.Empty;

    protected override void OnEnter()
        => _sales = Object.Require<CcSeller>().CharacterFormationProvider!.OnPurchaseProcessComplete
            .Subscribe(_ => Character.ApplyAnimationTrigger(CharacterMotions.Sell));

    protected override Progress OnStep() => Progress.Running;

    protected override void OnStop() => _sales.Dispose();
}
