namespace Keepshore.Engine.Objects;

/// <summary>A bond to a lifetime that is looked at in every step, so that what is short leaves nothing behind in it.</summary>
internal readonly struct Tie(Lifetime lifetime)
{
    private readonly int _round = lifetime.Round;

    public bool IsOver => lifetime is not null && (lifetime.IsOver || lifetime.Round != _round);
}
