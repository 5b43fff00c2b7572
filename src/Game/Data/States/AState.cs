using R3;

namespace Keepshore.Game.Data.States;

/// <summary>What the parts of the save have in common.</summary>
public abstract class AState(IGameStateVoHolder holder) : IState
{
    public Observable<Unit> OnInit => holder.OnInit;

    protected void SetDirty() => holder.SetDirty();
}
