namespace Keepshore.Engine.Animation;

/// <summary>Motions of which one plays at a time. A later layer covers an earlier one on the parts that it moves.</summary>
public sealed class MotionLayer(string name, params Motion[] motions)
{
    public string Name => name;

    public IReadOnlyList<Motion> Motions => motions;
}
