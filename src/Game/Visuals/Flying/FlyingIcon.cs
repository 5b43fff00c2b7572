using System.Numerics;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Visuals.Flying;

/// <summary>Pops up, then flies where its goal is by then. Places are pixels of the screen.</summary>
internal sealed class FlyingIcon(UiFxItemView item, Vector3 from, Func<Vector3> goal, Action<UiFxItemView> done) : IFlyingPiece
{
    /// <summary>The share of its time in which it pops up.</summary>
    private const float Rise = .35f;

    /// <summary>At the goal.</summary>
    public float EndScale { get; init; } = .75f;

    public float EndAlpha { get; init; } = 1;

    public void Fly(float share)
    {
        float way = Eases.InOutSine(Math.Max(0, (share - Rise) / (1 - Rise)));
        item.Transform.Position = Vector3.Lerp(from, goal(), way);
        item.Transform.LocalScale = new Vector3(Eases.OutBack(Math.Min(1, share / Rise)) * float.Lerp(1, EndScale, way));
        item.Body.Alpha = float.Lerp(1, EndAlpha, way);
    }

    public void Land() => done(item);

    public void Vanish() => done(item);
}
