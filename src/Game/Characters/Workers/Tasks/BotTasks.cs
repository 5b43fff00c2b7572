using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Tasks;

namespace Keepshore.Game.Characters.Workers.Tasks;

/// <summary>Gets rid of all that a worker carries. As long as there is no room for it he waits, and says so.</summary>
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
        _noRoom?.Set(!Unload());
        return Progress.Running;
    }

    protected override void OnStop() => _noRoom?.Set(false);

    /// <summary>Begins to unload unless that goes on already.</summary>
    /// <returns>False when there is no room.</returns>
    protected abstract bool Unload();
}
