/*
 * Checks whom a melee blow hits, in which order and when. The constructor places a soldier among
 * five named enemies, and each enemy adds its name to a shared list when it is damaged. Strike
 * aims a blow at the enemy called ahead, and the tests then let time pass and compare the list, so
 * both the names and their order count. A blow does not land when it is started, which leaves room
 * for walls, a second blow or a lost target to change it.
 */
using System.Numerics;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class MeleeTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Cast _cast;
    private readonly CharacterView _soldier;
    private readonly List<string> _hits = [];

    /// <summary>A soldier who faces away from the camera, with enemies around him.</summary>
    public MeleeTests()
    {
        _game.Arrive();
        _cast = new Cast(_game);
        _soldier = _cast.AddFriend(0, -14);
        // Seen from the soldier at z -14, left and right stand about 56 degrees off his line of
        // sight, behind about 171 degrees, and far 5 units away.
        foreach (var (name, x, z) in (ReadOnlySpan<(string, float, float)>)[("left", -1.5f, -13), ("ahead", 0, -12), ("right", 1.5f, -13),
            ("behind", .3f, -16), ("far", 0, -9)])
        {
            var enemy = _cast.AddEnemy(x, z);
            enemy.Object.Name = name;
            enemy.OnDamage.Subscribe(_ => _hits.Add(name));
        }
    }

    /// <summary>
    /// The angle is that of the whole cone. With 180 it reaches 90 degrees to each side and
    /// includes left and right; with 90 it reaches 45 and misses them. Even 360 leaves out the far
    /// enemy.
    /// </summary>
    [Theory]
    [InlineData(false, 180, "ahead")]
    [InlineData(true, 180, "left ahead right")]
    [InlineData(true, 90, "ahead")]
    [InlineData(true, 360, "left ahead right behind")]
    public void ABlowHitsItsTargetOrEveryoneInACone(bool splash, float angle, string expected)
    {
        Strike(new() { ShouldUseSplashDamage = splash, SplashAngle = angle });
        Assert.Empty(_hits);
        _game.Wait(.2f);
        Assert.Equal(expected.Split(' '), _hits);
    }

    [Fact]
    public void WallsBlockBlows()
    {
        // The wall stands halfway between the soldier and the right enemy and leaves the line to
        // the one ahead free.
        _game.Loop.Scene.Add(new SceneObject("Wall", new Obstacle(Shape.Box(new Vector3(.2f, 4, 1))))).Transform.Position = new Vector3(.8f, 0, -13.5f);
        // No step runs before the blow, so the navigation has to take in the wall at once.
        _game.Loop.Navigation.RebuildNow();
        Strike(new() { ShouldUseSplashDamage = true });
        _game.Wait(.2f);
        Assert.Equal(["left", "ahead"], _hits);
    }

    [Fact]
    public void ASweepHitsFromRightToLeftDuringTheSwing()
    {
        Strike(new() { ShouldUseSplashDamage = true, ShouldSkipAnimationAttackEvent = true });
        // The swing is sampled at .28, .33 and .6 seconds: nobody yet, then the right enemy, then
        // the others in turn.
        _game.Wait(.28f);
        Assert.Empty(_hits);
        _game.Wait(.05f);
        Assert.Equal(["right"], _hits);
        _game.Wait(.27f);
        Assert.Equal(["right", "ahead", "left"], _hits);
    }

    [Fact]
    public void ASecondBlowReplacesAWaitingOne()
    {
        var settings = Strike(new() { StartAttackRandomDelay = 0 });
        // The second attack has to go through the same settings object, which holds the waiting
        // blow. The first one, at the enemy ahead, must then be dropped.
        settings.Attack(_soldier, Enemy("right"), 1, null, null);
        _game.Wait(.2f);
        Assert.Equal(["right"], _hits);
    }

    [Fact]
    public void ABlowIsCancelledIfItsTargetDisappears()
    {
        Strike(new() { ShouldUseSplashDamage = true });
        Enemy("ahead").Object.Destroy();
        _game.Wait(.2f);
        // Left and right stand in the cone too, but the loss of the main target cancels the blow
        // for them as well.
        Assert.Empty(_hits);
    }

    public void Dispose() => _game.Dispose();

    private CharacterView Enemy(string name) => _cast.Controller.Enemies.First(enemy => enemy.Object.Name == name);

    private MeleeAttackSettings Strike(AttackSettingMeleeData data)
    {
        var settings = new MeleeAttackSettings(data);
        _game.Services.Inject(settings);
        settings.Attack(_soldier, Enemy("ahead"), 1, null, null);
        return settings;
    }
}
