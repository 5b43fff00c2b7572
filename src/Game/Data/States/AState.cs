namespace Keepshore.Game.Data.States;

/// <summary>A part of the save. It is empty until <see cref="OnInit"/>.</summary>
public interface IState
{
    Observable<Unit> OnInit { get; }
}

/// <inheritdoc cref="IState"/>
public abstract class AState(IGameStateVoHolder holder) : IState
{
    public Observable<Unit> OnInit => holder.OnInit;

    protected void SetDirty() => holder.SetDirty();
}
