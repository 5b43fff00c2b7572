namespace Keepshore.Game.Ecs.Views;

/// <summary>Authored values that bring a view along.</summary>
public interface ICpViewHolder
{
    ICpView? View { get; }
}
