using R3;

namespace Keepshore.Game.Data.States;

/// <summary>A part of the save behind operations of its own. It is empty until <see cref="OnInit"/>.</summary>
public interface IState
{
    Observable<Unit> OnInit { get; }
}
