namespace Keepshore.Game.Shell.Navigation;

/// <summary>Brings the ground up to date when buildings come and go, and puts the hero back on it.</summary>
public interface INavMeshController
{
    /// <summary>Calls back before the hero is put back; also in a level that has no ground.</summary>
    void BuildNavMesh(Action? complete, bool shouldSkipFrame);

    /// <summary>Once in the next step, however many ask.</summary>
    void UpdateNavMeshOnNextFrame();

    /// <summary>Starts at once and is complete in the next step. Of several updates only the latest reports.</summary>
    void UpdateNavMeshNow(bool fireSignal, Action? complete);
}
