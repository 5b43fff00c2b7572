namespace Keepshore.Game.Shell.Navigation;

/// <summary>Brings the ground up to date when buildings come and go.</summary>
public interface INavMeshController
{
    void BuildNavMesh(Action? complete, bool shouldSkipFrame);

    /// <summary>Once in the next step, however many ask.</summary>
    void UpdateNavMeshOnNextFrame();

    void UpdateNavMeshNow(bool fireSignal, Action? complete);
}
