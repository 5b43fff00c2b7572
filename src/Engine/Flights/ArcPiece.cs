using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Flights;

/// <summary>
/// An object that flies in an arc from where it is. Its goal is asked for in every step, so it may move, or lie below
/// a point of the screen.
/// </summary>
public sealed class ArcPiece(SceneObject item, Func<Vector3> goal) : IFlyingPiece
{
    private readonly Vector3 _start = item.Transform.Position;

    /// <summary>How far the middle of the way lies above the straight line.</summary>
    public float Height { get; init; } = 2;

    /// <summary>How far it lies to the right of it.</summary>
    public float Aside { get; init; }

    /// <summary>Degrees that it tumbles on its way.</summary>
    public Vector3 Tumble { get; init; }

    /// <summary>Takes the object back when it has landed or vanished; without it the object is destroyed.</summary>
    public Action<SceneObject>? Done { get; init; }

    public void Fly(float share)
    {
        if (item.IsGone)
            return;
        var end = goal();
        var right = Vector3.Cross(Vector3.UnitY, end - _start);
        if (right.LengthSquared() > 1e-6f)
            right = Vector3.Normalize(right);
        float bend = 4 * share * (1 - share);
        item.Transform.Position = Vector3.Lerp(_start, end, share) + (Vector3.UnitY * Height + right * Aside) * bend;
        item.Transform.LocalRotation = Transform.Turn(Tumble * share);
    }

    public void Land() => Vanish();

    public void Vanish()
    {
        if (Done is { } done)
            done(item);
        else
            item.Destroy();
    }
}
