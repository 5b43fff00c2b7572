using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Tasks;

namespace Keepshore.Game.Goods.Workers.Tasks;

/// <summary>Unloads everything that a worker carries. While there is no room for it, he waits and a sign shows why.</summary>
public abstract class BotUnloadTask : CharacterTask
{
    private UiStorageErrorView? _noRoom;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _noRoom = Object.Find<UiStorageErrorView>(alsoInactive: true);
    }

    protected sealed override Progress OnStep()
    {
        if (Character.IsEmptyStack())
            return Progress.Done;
        _noRoom?.Set(!Unload() && Character.CanDrop());
        return Progress.Running;
    }

    protected override void OnStop() => _noRoom?.Set(false);

    /// <summary>Starts to unload.</summary>
    /// <returns>False when there is no room, or when he is already unloading.</returns>
    protected abstract bool Unload();
}
