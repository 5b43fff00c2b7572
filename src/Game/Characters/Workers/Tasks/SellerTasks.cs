using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Economy.Trade;
using R3;

namespace Keepshore.Game.Characters.Workers.Tasks;

/// <summary>Waits until there is a queue that nobody serves.</summary>
public sealed class BotSellerSetTradeTent : Node
{
    protected override Progress OnStep() => Object.Require<CcSeller>().SetWithoutSeller() ? Progress.Done : Progress.Running;
}

/// <summary>Goes where the seller serves his queue, and looks at whoever stands at its head.</summary>
public sealed class BotSellerMoveToSellPoint(Variable<Link<SceneObject>> botVariableTarget) : WalkToTask(near: .1f)
{
    private OcTradeTentLevelData? _queue;

    protected override Vector3? Goal => _queue?.SellPoint.Transform.Position;

    protected override void OnEnter()
    {
        base.OnEnter();
        var seller = Object.Require<CcSeller>();
        _queue = seller.CharacterFormationProvider!.GetDataByCharacterFormation(seller.CharacterFormation!);
        botVariableTarget.Value = seller.CharacterFormation!.Items[0].Indicator;
    }
}

/// <summary>Hands over what was paid for, again and again.</summary>
public sealed class BotSellerPurchaseProcess : CharacterTask
{
    private IDisposable _sales = Disposable.Empty;

    protected override void OnEnter()
        => _sales = Object.Require<CcSeller>().CharacterFormationProvider!.OnPurchaseProcessComplete.Subscribe(_ => Character.ApplyAnimationTrigger(CharacterMotions.Sell));

    protected override Progress OnStep() => Progress.Running;

    protected override void OnStop() => _sales.Dispose();
}
