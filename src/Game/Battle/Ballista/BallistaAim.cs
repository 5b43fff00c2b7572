using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>Lets the player aim: he steers the ring over the ground that the enemy holds, and all whom the bolt would reach get a bright edge.</summary>
public sealed class BallistaAim(ICharactersController characters, ITargetBuildingProvider buildings, IInputProvider input, Clock clock, Scene scene)
{
    /// <summary>Metres before the ballista where its reach begins, and round the last who stands.</summary>
    private const float Front = 9, Around = 4;

    /// <summary>Metres that the view stays behind the target, but never more than half of the way.</summary>
    private const float Behind = 13;

    private OcBallista _ballista = null!;
    private Ground? _ground;
    private Vector3 _min, _max;

    public bool IsSteered => input.InputCameraVector != Vector3.Zero;

    private IReadOnlyList<CharacterView> Enemies => characters.GetTargets(isEnemy: false);

    private IReadOnlyList<OcBuildingTarget> Walls => buildings.GetEnemyTarget(isEnemy: true);

    /// <summary>Begins at the nearest raider, or wall if there is none.</summary>
    public void Begin(OcBallista ballista)
    {
        (_ballista, _ground) = (ballista, scene.Find<Ground>());
        var from = ballista.Transform.Position;
        _min = _max = from + new Vector3(0, 0, Front);
        Vector3[] raiders = [.. Enemies.Select(static enemy => enemy.Transform.Position)], walls = [.. Walls.Select(static wall => wall.Transform.Position)];
        foreach (var place in raiders.Concat(walls))
            (_min, _max) = (Vector3.Min(_min, place), Vector3.Max(_max, place));
        (_min, _max) = (_min - new Vector3(Around), _max + new Vector3(Around));
        MoveTo((raiders.Length > 0 ? raiders : walls).DefaultIfEmpty(_min).MinBy(place => Vector3.Distance(from, place)));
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
        Mark(indicator.Transform.Position, shot.SplashRange);
    }

    public void End() => Mark(default, reach: 0);

    private void MoveTo(Vector3 place)
    {
        place = Vector3.Clamp(place, _min, _max);
        // On water it swims.
        place.Y = MathF.Max(0, _ground?.HeightAt(new Vector2(place.X, place.Z)) ?? 0);
        _ballista.TargetIndicator.Transform.Position = place;
        var from = _ballista.Transform.Position;
        _ballista.Sight.Transform.Position = Vector3.Lerp(place, from, MathF.Min(.5f, Behind / Vector3.Distance(place, from)));
    }

    private void Mark(Vector3 centre, float reach)
    {
        var (enemies, walls) = (Enemies, Walls);
        for (int i = 0; i < enemies.Count; i++)
            enemies[i].IsHighlight = Vector3.Distance(enemies[i].Transform.Position, centre) < reach;
        for (int i = 0; i < walls.Count; i++)
            walls[i].Entity.BuildingView.BuildingView.IsHighlight = Vector3.Distance(walls[i].Transform.Position, centre) < reach;
    }
}
