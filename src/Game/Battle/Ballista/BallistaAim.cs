using Keepshore.Engine.Input;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Targets;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Lets the player aim: he steers a ring on the ground instead of the hero, and the targets inside the ring are highlighted. The island limits where the
/// ring can go.
/// </summary>
public sealed class BallistaAim(
    ICharactersController characters, ITargetBuildingProvider targets, IBuildingsProvider buildings, IInputProvider input, Control control, Clock clock,
    Scene scene)
{
    /// <summary>Distance from the ring to the point that the camera follows, in metres; at most half of the way to the ballista.</summary>
    private const float SightDistance = 13;

    private OcBallista _ballista = null!;

    /// <summary>Boxes in which the ring can move; without any, it can go everywhere.</summary>
    private IReadOnlyList<SceneObject> _limits = [];
    private Ground? _ground;

    public bool IsSteered => input.InputCameraVector != Vector3.Zero;

    /// <summary>
    /// Places the ring on the nearest raider in reach, or else on the nearest building. If there is none, it starts at the target point of the open part of
    /// the island, or stays where it was.
    /// </summary>
    /// <param name="run">Gives the player control of the hero and the camera again when it ends.</param>
    public void Begin(OcBallista ballista, Lifetime run)
    {
        control.Take(Controls.Movement | Controls.Camera).TiedTo(run);
        ballista.SetManned(true);
        (_ballista, _ground) = (ballista, scene.Find<Ground>());
        var island = buildings.GetActiveOpenIsland();
        _limits = (HasFightingSoldiers() ? island?.BallistaBattleZones : island?.BallistaTargetIndicatorMoveZones) ?? [];
        MoveTo(FindTarget() ?? (island?.BallistaTargetPoint ?? ballista.TargetIndicator.Object).Transform.Position);
        Step();
    }

    public void Step()
    {
        var indicator = _ballista.TargetIndicator;
        if (IsSteered)
            MoveTo(indicator.Transform.Position + input.InputCameraVector * (_ballista.SpeedTargetMove * clock.Delta));
        _ballista.Turn(clock.Delta);
        if (_ballista is not { Weapon.Data: { } shot, Building.BulletSpawnPoint: { } start })
            return;
        _ballista.Trajectory.Draw(start.Position, indicator.Transform.Position, shot.AnimationCurve);
        Highlight(indicator.Transform.Position, shot.SplashRange);
    }

    public void End()
    {
        Highlight(default, reach: 0);
        _ballista.SetManned(false);
    }

    private bool HasFightingSoldiers()
    {
        foreach (var fighter in characters.Players)
        {
            if (fighter is { IsMainPlayer: false, IsDeath: false, CanBattle: true })
                return true;
        }
        return false;
    }

    private Vector3? FindTarget()
    {
        return Nearest(characters.Enemies.Where(static raider => !raider.IsDeath).Select(static raider => raider.Transform.Position))
            ?? Nearest(targets.GetEnemyTarget(isEnemy: true).Select(static building => building.Transform.Position));

        Vector3? Nearest(IEnumerable<Vector3> places) => places.Where(place => Clamp(place, _limits) == place)
            .OrderBy(place => Vector3.DistanceSquared(place, _ballista.Transform.Position)).Select(static place => (Vector3?)place).FirstOrDefault();
    }

    private void MoveTo(Vector3 place)
    {
        place = ToGround(Clamp(place, _limits));
        _ballista.TargetIndicator.Transform.Position = place;
        var from = _ballista.Transform.Position;
        _ballista.Sight.Transform.Position = Vector3.Lerp(place, from, MathF.Min(.5f, SightDistance / Vector3.Distance(place, from)));
    }

    /// <summary>Returns the place on the ground, or on the water, where the ring floats.</summary>
    private Vector3 ToGround(Vector3 place) => place with { Y = MathF.Max(0, _ground?.HeightAt(place.Flat) ?? 0) };

    /// <summary>Returns the nearest point within the limits.</summary>
    private static Vector3 Clamp(Vector3 place, IReadOnlyList<SceneObject> limits)
    {
        var (nearest, least) = (place, float.MaxValue);
        foreach (var box in limits)
        {
            var (middle, half) = (box.Transform.Position, box.Transform.Scale / 2);
            var inside = Vector3.Clamp(place, middle - half, middle + half);
            float distance = Vector3.DistanceSquared(place, inside);
            if (distance < least)
                (nearest, least) = (inside, distance);
        }
        return nearest;
    }

    private void Highlight(Vector3 centre, float reach)
    {
        var (enemies, targetBuildings) = (characters.Enemies, targets.GetEnemyTarget(isEnemy: true));
        for (int i = 0; i < enemies.Count; i++)
            enemies[i].IsHighlight = Vector3.Distance(enemies[i].Transform.Position, centre) < reach;
        for (int i = 0; i < targetBuildings.Count; i++)
            targetBuildings[i].Entity.Building.IsHighlight = Vector3.Distance(targetBuildings[i].Transform.Position, centre) < reach;
    }
}
