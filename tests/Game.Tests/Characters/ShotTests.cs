/*
 * Checks the flight, impact and reuse of arrows that a tower shoots at raiders. Shoot starts an
 * attack through the range settings, the tests then advance the game and look for arrows in the
 * scene, and damaged targets add their names to a shared list. Tower and raiders stand in one line
 * along X, so flight times follow from distance and speed.
 */
using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Targets;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>A tower that shoots at raiders.</summary>
public sealed class ShotTests : IDisposable
{
    /// <summary>
    /// Builds a new arrow when none can be reused. Shaft and trail are separate so that the shaft
    /// can vanish while the trail still shrinks.
    /// </summary>
    private static readonly Template<BulletFly> Arrow = new("Arrow", static () =>
    {
        var (shaft, trail) = (new Model(new SolidBuilder().Build("arrow")), new SceneObject("Trail"));
        var arrow = new SceneObject("", shaft);
        arrow.Add(trail);
        return arrow.Add(new BulletArrow { Shaft = shaft, Trail = trail });
    });

    private readonly GameFixture _game = new();
    private readonly Tower _tower = new();
    private readonly CharacterView _raider;
    private readonly List<string> _hits = [];

    public ShotTests()
    {
        _game.Arrive();
        _game.Loop.Scene.Add(_tower.Object).Transform.Position = new Vector3(0, 1, -16);
        _raider = AddRaider("target", 10);
        AddRaider("beside", 11.5f);
        AddRaider("far", 14);
    }

    /// <summary>
    /// Searches the scene anew on each enumeration, so it reflects the arrows present at that
    /// moment.
    /// </summary>
    private IEnumerable<BulletArrow> Arrows => _game.Loop.Scene.FindAll<BulletArrow>();

    [Theory]
    [InlineData(10)]
    [InlineData(200)]
    public void AnArrowHitsOnArrivalAndThenDisappears(float speed)
    {
        Shoot(new(Arrow) { Speed = speed });
        // The target is 10 units away. At speed 10 the arrow has covered 9 units after .9 seconds
        // and must not have hit; at 1.15 seconds it must have.
        _game.Wait(9 / speed);
        Assert.Empty(_hits);
        _game.Wait(2 / speed + .05f);
        Assert.Equal(["target"], _hits);
        _game.Wait(1);
        Assert.Empty(Arrows);
    }

    [Fact]
    public void AnArrowSticksInItsTargetUntilItsTrailHasRunIntoIt()
    {
        Shoot(new(Arrow) { Speed = 10 });
        _game.StepUntil(() => _hits.Count > 0, "the hit");
        var arrow = Assert.Single(Arrows);
        _game.Wait(.05f);
        Assert.True(arrow.Shaft!.IsEnabled);
        // After the hit the trail shortens: it is partly gone after .05 seconds, the shaft is
        // hidden by .12 and the whole arrow has left the scene by .22.
        Assert.InRange(arrow.Trail!.Transform.LocalScale.Z, .5f, .8f);
        _game.Wait(.07f);
        Assert.False(arrow.Shaft.IsEnabled);
        Assert.Single(Arrows);
        _game.Wait(.1f);
        Assert.Empty(Arrows);

        // The next shot uses the same arrow.
        Shoot(new(Arrow) { Speed = 10 });
        _game.StepUntil(() => Arrows.Any(), "the next arrow");
        Assert.Same(arrow, Assert.Single(Arrows));
        Assert.True(arrow.Shaft.IsEnabled);
        // A reused arrow must not keep the hidden shaft or the shortened trail of its last flight.
        Assert.Equal(1, arrow.Trail.Transform.LocalScale.Z);
    }

    [Fact]
    public void AShotCanHitEverythingAroundItsTarget()
    {
        var wall = new OcBuildingTarget();
        _game.Loop.Scene.Add(new SceneObject("Wall", new BuildingView("Castle") { IsEnemy = true }, wall)).Transform.Position = new Vector3(10, 0, -15);
        _game.Step();
        wall.OnDamage.Subscribe(_ => _hits.Add("wall"));
        // Within the range of 2 around the target lie the raider beside it, 1.5 away, and the
        // wall, 1 away. The far raider is 4 away.
        Shoot(new(Arrow) { Speed = 50, BulletsCount = 3, LimitHitCount = 1, Scatter = .5f, ShouldUseSplashDamage = true, SplashRange = 2 });
        _game.Wait(1);
        // Three bullets fly, but the limit lets one of them count, so each name appears once and
        // one report covers the three targets.
        Assert.Equal(["target", "beside", "wall", "3 reported"], _hits);
    }

    [Fact]
    public void AnArrowFollowsItsTargetAndDisappearsWithIt()
    {
        Shoot(new(Arrow) { Speed = 10, AlwaysHit = true });
        _game.Wait(.5f);
        // By now the arrow is about halfway, near x 5. The new place is some 11 units from there,
        // and .7 seconds at speed 10 leave about 4. An arrow flying straight on would be over 15
        // away.
        _raider.Transform.Position = new Vector3(0, 0, -6);
        _game.Wait(.7f);
        Assert.InRange(Vector3.Distance(Assert.Single(Arrows).Transform.Position, _raider.GetTargetPoint()), .1f, 6);
        _raider.Object.Destroy();
        _game.Step(2);
        Assert.Empty(Arrows);
        // A target that disappears takes the arrow with it and is not hit.
        Assert.Empty(_hits);
    }

    public void Dispose() => _game.Dispose();

    private CharacterView AddRaider(string name, float x)
    {
        var raider = new Cast(_game).AddEnemy(x, -16);
        raider.OnDamage.Subscribe(_ => _hits.Add(name));
        return raider;
    }

    private void Shoot(AttackSettingRangeData data)
    {
        // The copy removes the random delay before the shot, since the tests depend on exact
        // times.
        var settings = new RangeAttackSettings(data with { StartAttackRandomDelay = 0 });
        _game.Services.Inject(settings);
        // Only splash shots get a callback, so the other tests find nothing but names in the list.
        settings.Attack(_tower, _raider, 1, data.ShouldUseSplashDamage ? hit => _hits.Add($"{hit.TargetDamages.Count} reported") : null, null);
    }

    /// <summary>
    /// The least that an attacker needs: it fights on the hero's side and shoots from its own
    /// position.
    /// </summary>
    private sealed class Tower : IAttacking
    {
        public SceneObject Object { get; } = new("Tower");
        public Transform AttackingTransform => Object.Transform;
        public Transform? BulletSpawnPoint => Object.Transform;
        public bool ShouldIgnoreRaycastToTarget => false;
        public bool IsEnemy => false;
        public float AttackSpeed => 1;
    }
}
