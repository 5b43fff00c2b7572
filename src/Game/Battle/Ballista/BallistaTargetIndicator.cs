using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters.Attacks;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>A ring on the ground that the ballista aims at. It takes no damage itself: the bolts hurt what is around it.</summary>
public sealed class BallistaTargetIndicator : Component, ITargetDamage
{
    public SceneObject TargetGo => Object;
    public bool IsTowerCharacter => false;
    public float AttackDistanceOffset => 0;

    public Vector3 GetTargetPoint() => Transform.Position;

    public void ApplyDamage(DamageData data, bool isBaseTarget)
    {
    }
}

/// <summary>Dots along the path that a bolt would take.</summary>
public sealed class TrajectoryLine(IReadOnlyList<SceneObject> dots) : Component
{
    /// <summary>Distance from the camera below which dots shrink, in metres. A bolt that flies far passes close to it, where they would hide the island.</summary>
    private const float NearDistance = 20;

    private CameraSystem _cameras = null!;

    public void Construct(CameraSystem cameras) => _cameras = cameras;

    public void Draw(Vector3 from, Vector3 to, Ease curve)
    {
        for (int i = 0; i < dots.Count; i++)
        {
            var place = BulletBallista.PointAt(from, to, curve, (i + 1f) / (dots.Count + 1));
            dots[i].Transform.Position = place;
            dots[i].Transform.LocalScale = new Vector3(MathF.Min(1, Vector3.Distance(place, _cameras.View.Position) / NearDistance));
        }
    }
}
