using R3;

namespace Keepshore.Game.Data.States;

public abstract class AState(IGameStateVoHolder holder) : IState
{
    public Observable<Unit> OnInit => holder.OnInit;

    protected void SetDirty() => holder.SetDirty();
}
