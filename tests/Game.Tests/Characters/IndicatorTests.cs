/*
 * Checks the signs that the game draws over characters and objects: health bars, rising numbers,
 * requirement texts, repair rings, and target markers with their arrows. Tests cause them either
 * by real damage to fighters from the cast or by firing the signals that request them, then let
 * time pass and look the views up in the scene. Several tests compare areas on the screen, because
 * a sign that exists can still cover another. The constructor arrives in the game before it sets
 * up the cast, and each test case has its own game.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Progression.Hints;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class IndicatorTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Cast _cast;

    public IndicatorTests()
    {
        _game.Arrive();
        _cast = new Cast(_game);
    }

    [Theory]
    [InlineData("raider", "hero", true)]
    [InlineData("raider", "soldier", false)]
    [InlineData("soldier", "raider", true)]
    [InlineData("hero", "raider", true)]
    [InlineData("soldier", "nobody", true)]
    public void DamageShowsAHealthBarUnlessASoldierCausesIt(string victim, string attacker, bool isShown)
    {
        var struck = AddFighter(victim);
        // There must be no bar before the blow, or the check after it would prove nothing.
        Assert.Null(BarOf(struck));
        // A null attacker stands for damage that nobody caused, which still shows the bar.
        struck.ApplyDamage(new DamageData(5, attacker == "nobody" ? null : AddFighter(attacker)), isBaseTarget: true);
        Assert.Equal(isShown, BarOf(struck) is not null);
    }

    [Fact]
    public void AHealthBarDisappearsAfterHealingAndAtDeath()
    {
        var soldier = AddFighter("soldier");
        Strike(5);
        // The gauge holds the share of health that is left: with a maximum of 100, for example, a
        // blow of 5 leaves .95.
        Assert.Equal(1 - 5 / soldier.MaxHealth, BarOf(soldier)!.Gauge.Share, .001f);
        // The bar disappears 2 seconds after the healing, unless another blow comes first.
        soldier.RestoreHp();
        _game.Wait(1.8f);
        // This blow lands 1.8 seconds after the healing and has to call off the removal. One
        // second later, 2.8 seconds after the healing, the bar must still be there.
        Strike(5);
        _game.Wait(1);
        Assert.NotNull(BarOf(soldier));
        soldier.RestoreHp();
        _game.Wait(2.1f);
        Assert.Null(BarOf(soldier));
        Strike(5);
        Assert.NotNull(BarOf(soldier));
        // A blow of the full maximum kills whatever health is left. At death the bar goes at once,
        // without the delay that follows healing.
        Strike(soldier.MaxHealth);
        Assert.Null(BarOf(soldier));

        void Strike(float damage) => soldier.ApplyDamage(new DamageData(damage, null), isBaseTarget: true);
    }

    /// <summary>Whoever takes off his gear has less health than before, and all of it.</summary>
    [Fact]
    public void AHeroWithLessHealthThanBeforeIsNotHurt()
    {
        // Halving the maximum forces the current health down too. This drop must not count as
        // damage, so no bar may appear.
        _cast.Hero.SetUpgradeSequenceType(EUpgradeSequenceType.Health, _cast.Hero.MaxHealth / 2);
        Assert.Equal(_cast.Hero.MaxHealth, _cast.Hero.Health.Value);
        Assert.Null(BarOf(_cast.Hero));
    }

    [Fact]
    public void EachOfTheHerosHitsShowsItsDamage()
    {
        var enemy = _cast.AddEnemy(0, -12);
        Strike(12.6f);
        Strike(2);
        // Amounts are rounded to whole numbers, 12.6 to 13, and two blows in a row keep separate
        // texts instead of being added up.
        Assert.Equal(["-13", "-2"], ShownTexts());
        // The old numbers need time to vanish, otherwise they would still be found after the
        // setting is switched off.
        _game.Wait(2);
        _game.Get<GameConfig>().showDamageNumbers = false;
        Strike(4);
        Assert.Empty(ShownTexts());

        void Strike(float damage) => enemy.ApplyDamage(new DamageData(damage, _cast.Hero), isBaseTarget: true);
    }

    /// <summary>The hero hits everybody before him at once, and the next time while the first numbers still rise.</summary>
    [Fact]
    public void RisingNumbersCoverNeitherEachOtherNorTheHerosHealth()
    {
        // The hero has to be hurt first, because his bar exists only then and its position is read
        // below.
        _cast.Hero.ApplyDamage(new DamageData(5, null), isBaseTarget: true);
        var shown = _game.Get<ItemIndicatorsView>().Indicators;
        for (int blow = 0; blow < 2; blow++)
        {
            for (int i = 0; i < 3; i++)
                _game.Fire(new SignalShowSingleDamageIndicator(new DamageData(234, _cast.Hero), _game.Hero));
            _game.Fire(SignalShowItemIndicator.Currency(new CurrencyAmount(_game.Get<GameConfig>().GetCurrencyData("Wood"), 33), _game.Hero));
            for (int i = 0; i < 2; i++)
            {
                _game.Wait(.1f);
                // Texts that have begun to fade are left out. Only fully opaque ones have to keep
                // clear of each other.
                var areas = shown.GetActiveTemplates().Where(static item => item.Body.Alpha == 1).Select(AreaOf).ToList();
                areas.Add(Area.Square(_game.Loop.Cameras.View.ToScreen(BarOf(_cast.Hero)!.Transform.Position).Place, 5));
                // A blow adds three damage numbers and one currency text, and the health bar makes
                // five areas. During the second blow the first four must still be opaque, which
                // gives nine.
                Assert.Equal(5 + blow * 4, areas.Count);
                // Each area is compared with those after it in the list, so each pair is checked
                // once and no area with itself.
                for (int j = 0; j < areas.Count; j++)
                    Assert.DoesNotContain(areas.Skip(j + 1), areas[j].Overlaps);
            }
        }

        Area AreaOf(UiFxItemView item)
        {
            var text = item.TextAmount;
            // The area is built from the preferred width and the font size, scaled to screen
            // pixels, since the rectangle of the text can be larger than what is drawn.
            var half = new Vector2(((ISized)text).Preferred(Axis.X), text.Size) / 2 * _game.Loop.Canvases.Screen.Scale;
            var middle = new Vector2(text.Rect.Centre.X, text.Rect.Centre.Y);
            return new Area(middle - half, middle + half);
        }
    }

    [Fact]
    public void AnUnmetRequirementIsShown()
    {
        _game.Fire(new SignalShowRequiredPlayerLevel(3, _game.Hero));
        _game.Fire(new SignalShowRequiredUpgradeLevel(2, _game.Hero, EUpgradeSequenceType.ObjectsDamageItemTypeAxe));
        Assert.Equal(["Level 3", "Chopping Lv 2"], ShownTexts());
    }

    [Theory]
    [InlineData(EShowHealthBars.HealthNotFull, true)]
    [InlineData(EShowHealthBars.Never, false)]
    public void AClosedWindowShowsTheIndicatorsAgainUnlessTheyAreSwitchedOff(EShowHealthBars mode, bool areShown)
    {
        _game.Get<GameConfig>().showHealthBars = mode;
        var (indicators, rings) = (_game.Get<IUiCharactersIndicatorViewPresenter>(), _game.Get<RepairIndicators>());
        // Both ways of showing the signs have to obey the setting, so each starts from a hidden
        // state.
        foreach (var show in (Action[])[indicators.Show, () => indicators.ShowCollectRepairIndicators(true)])
        {
            indicators.Hide();
            Assert.False(rings.AreShown);
            show();
            Assert.Equal(areShown, rings.AreShown);
        }
    }

    /// <summary>A ring over a tree that still falls would look like the work at it.</summary>
    [Fact]
    public void ARingShowsHowATreeGrowsBackOnceItLiesOnTheGround()
    {
        var tree = _game.Loop.Scene.FindAll<InteractiveObject>().MinBy(tree => Vector3.Distance(tree.Transform.Position, _game.Hero))!;
        _game.Fire(new SignalShowRepairIndicator(_game.Hero, tree.Object, 6));
        bool IsShown() => _game.Loop.Scene.Find<UiInteractView>() is not null;
        // The ring is still held back after .8 seconds, must appear within the next second and has
        // to be gone at most 6 seconds after that.
        _game.Wait(.8f);
        Assert.False(IsShown());
        _game.StepUntil(IsShown, "the ring", timeout: 1);
        _game.StepUntil(() => !IsShown(), "its end", timeout: 6);
    }

    /// <summary>A target before the hero lies so high on the screen that there is no room for a marker above it.</summary>
    [Fact]
    public void AnArrowBesideATargetPointsWhereTheHeroHasToWalk()
    {
        LandOnAnEmptyIsland();
        var target = AddTarget();
        // The target moves away from the hero in quarter units until its marker is switched off
        // and an arrow takes over. MoveTo runs a step, so the condition reads a fresh state each
        // time.
        for (float z = 6; target.Marker.IsActive; z += .25f)
            MoveTo(target, 0, z);
        var arrow = _game.Loop.Scene.Find<EdgeArrow>()!.Transform;
        Assert.True(arrow.Position.Y < _game.Loop.Screen.Size.Y);
        // The Y of the turned up vector is the cosine of the arrow's tilt. A value of .95 allows
        // about 18 degrees to either side of straight up.
        Assert.InRange(Vector3.Transform(Vector3.UnitY, arrow.LocalRotation).Y, .95f, 1);
    }

    [Fact]
    public void AnArrowAtTheEdgeOfTheScreenDoesNotCoverAMarker()
    {
        LandOnAnEmptyIsland();
        var (near, far) = (AddTarget(), AddTarget());
        // Both targets are to the right of the hero, one just in sight and one out of sight.
        for (float x = 3; near.Marker.IsActive || x < 4; x += .25f)
            MoveTo(near, x);
        // The loop has left the near target just out of sight. The far one goes 6 units beyond it,
        // where it cannot come into view.
        MoveTo(far, near.Transform.Position.X - _game.Hero.X + 6);
        // One step of the loop is taken back, which returns the near marker to the edge of the
        // view.
        MoveTo(near, near.Transform.Position.X - _game.Hero.X - .25f);
        _game.Wait(.5f);
        Assert.Equal((true, false), (near.Marker.IsActive, far.Marker.IsActive));
        var (markers, arrows) = (new List<Area>(), new List<Area>());
        _game.Loop.Canvases.CollectGraphicAreas(near.Marker, markers);
        foreach (var arrow in _game.Loop.Scene.FindAll<EdgeArrow>())
            _game.Loop.Canvases.CollectGraphicAreas(arrow.Object, arrows);
        // Without an arrow the comparison below would pass on an empty list. It shrinks the arrows
        // by 10 so that a slight touch is tolerated.
        Assert.NotEmpty(arrows);
        // The marker hops.
        Assert.DoesNotContain(arrows, area => area.Expanded(-10).OverlapsAny(markers));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Moves the hero to a place where no sign is in sight.</summary>
    private void LandOnAnEmptyIsland()
    {
        _game.Sail();
        // The enemies are removed only after sailing, since those to be cleared away are on the
        // new island.
        _cast.RemoveEnemies();
        _game.WalkTo(0, 0);
    }

    /// <summary>
    /// The indicator becomes a child of the new object. MoveTo relies on this when it moves the
    /// parent.
    /// </summary>
    private TargetIndicatorView AddTarget() => _game.Get<ITargetIndicatorsController>().CreateIndicator(_game.Loop.Scene.Add(new SceneObject("Target")), 0);

    /// <summary>Moves a target to a place relative to the hero.</summary>
    private void MoveTo(TargetIndicatorView indicator, float x, float z = 0)
    {
        indicator.Object.Parent!.Transform.Position = _game.Hero + new Vector3(x, 0, z);
        // The step lets the marker and the arrow follow the new position before the caller reads
        // them.
        _game.Step();
    }

    private string[] ShownTexts() => [.. _game.Get<ItemIndicatorsView>().Indicators.GetActiveTemplates().Select(static item => item.TextAmount.Text)];

    /// <summary>
    /// Null means that no bar hangs on the character at the moment. The lookup is repeated on each
    /// call because bars come and go.
    /// </summary>
    private static HealthBarView? BarOf(CharacterView character) => character.Object.Find<HealthBarView>();

    /// <summary>Adds a soldier or a raider. The hero is there already.</summary>
    private CharacterView AddFighter(string kind) => kind switch
    {
        "hero" => _cast.Hero,
        "soldier" => _cast.AddFriend(1, -14),
        _ => _cast.AddEnemy(3, -14),
    };
}
