using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Lets what is harvested on a building grow back faster with its level.</summary>
/// <param name="repairTimes">In seconds, from the first level on; higher levels have the last one.</param>
public sealed class OcOverrideInteractiveObjects(params IReadOnlyList<float> repairTimes) : ObjectComponent
{
    /// <returns>False for what is not built, and where no times are given.</returns>
    public bool HasOverrideData(int level, out float repairTime)
    {
        bool hasData = level > 0 && repairTimes.Count > 0;
        repairTime = hasData ? repairTimes[Math.Min(level, repairTimes.Count) - 1] : 0;
        return hasData;
    }

    protected override void Init()
    {
        base.Init();
        Entity.AddOverrideInteractiveObjects(this);
    }
}
