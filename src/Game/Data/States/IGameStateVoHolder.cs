using R3;

namespace Keepshore.Game.Data.States;

/// <summary>Finds the parts of the save once it was applied, and asks for a write when one has changed.</summary>
public interface IGameStateVoHolder
{
    /// <summary>At once when the save was applied already.</summary>
    Observable<Unit> OnInit { get; }

    void SetDirty();
}
