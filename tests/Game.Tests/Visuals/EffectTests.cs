/*
 * Checks effects at runtime: pooled visual effects, feedbacks with sound and camera shake, the
 * hero's weapon display, and the effect assets that animation clips refer to. The fixture
 * registers two small test effects through AddEffects, and the constructor lets the game arrive
 * before each test. Most tests call a service or fire a signal, advance the game, and compare the
 * state during and after the effect. The last one instead searches the content assembly by
 * reflection.
 */
using Keepshore.Content.Effects;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Platform;
using Keepshore.Game.Visuals;
using Keepshore.Game.Visuals.Effects;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Visuals;

public sealed class EffectTests : IDisposable
{
    /// <summary>
    /// Without AutoKill or a delay this one is back in its pool as soon as it is disposed, which
    /// the test of the pool relies on.
    /// </summary>
    private static readonly Template<VfxView> Steady = new("steady", static () => new SceneObject("").Add(new VfxView()));
    private static readonly Template<VfxView> Short = new("short", static () => new SceneObject("").Add(new VfxView { AutoKill = true, KillDelay = .5f }));

    /// <summary>
    /// AddEffects has to be static, as a field initializer can't use instance members.
    /// </summary>
    private readonly GameFixture _game = new(AddEffects);

    public EffectTests() => _game.Arrive();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void NamedEffectsReturnToTheirPoolOnce()
    {
        var effects = _game.Get<IVfxService>();
        var errors = new List<string>();
        _game.Loop.Log.Entries.Where(entry => entry.Kind == LogKind.Error).Subscribe(entry => errors.Add(entry.Text));
        Assert.True(effects.CreateVfx("steady", out var one));
        one.Dispose();
        // If the second call returned the effect again, the pool would hold it twice and hand the
        // same object to both of the next callers.
        one.Dispose();
        effects.CreateVfx("steady", out var again);
        effects.CreateVfx("steady", out var other);
        Assert.Same(one, again);
        Assert.NotSame(again, other);

        Assert.True(effects.CreateVfx("short", out var brief));
        brief.Dispose();
        // Disposing doesn't switch this effect off at once. It stays for its KillDelay of 0.5 s,
        // which the following wait of 0.6 s exceeds.
        Assert.True(brief.Object.IsActive);
        _game.Wait(.6f);
        Assert.False(brief.Object.IsActive);

        Assert.False(effects.CreateVfx("unknown", out _));
        // The whole list is compared, so this also proves that the earlier calls logged no error.
        Assert.Equal(["[VfxService] Not found VFX name: unknown"], errors);
    }

    [Fact]
    public void AFeedbackPlaysItsSoundAndShakesTheCameraForAMoment()
    {
        var sounds = _game.RecordSignals<SignalPlaySoundFx>();
        var view = _game.Get<CameraSystem>().View;
        var rest = view.Position;
        var sound = _game.Get<Game.Data.Config.GameConfig>().GetSoundData().soundBuildingHighlight;
        _game.Fire(new SignalPlayFeedback(new Feedback { Shake = .5f, Seconds = .3f, Sound = sound }));
        // A few steps are enough for the shake to move the view, and they end well before its 0.3
        // s are over.
        _game.Step(3);
        Assert.NotEqual(rest, view.Position);
        Assert.Contains(sounds, played => played.SoundFxData == sound);
        _game.Wait(.5f);
        // Exact equality: the shake may leave no offset behind, or repeated feedbacks would make
        // the camera drift.
        Assert.Equal(rest, view.Position);
    }

    [Fact]
    public void TheHeroCanFightAgainAfterEquippingEvenIfHeIsReplaced()
    {
        var characters = _game.Get<ICharactersController>();
        var equipment = _game.Get<IEquipmentAnimationService>();
        var former = characters.PlayerMain!.DefaultWeapon;
        equipment.PlayWeaponEquip("Axe_Normal");
        // Ignored, because the hero is still showing the axe.
        equipment.PlayWeaponEquip("Sword_Normal");
        _game.Wait(.5f);
        Assert.Equal(("AxeNormal", false), (characters.PlayerMain.GetCurrentWeaponModelData()?.WeaponData.Id, characters.PlayerMain.CanBattle));
        // Taken while the equipping still forbids the fight, so the two bans overlap. The
        // equipping ends during the next second, and this ban alone must keep the hero from
        // fighting.
        var ban = characters.PlayerMain.BanBattle();
        _game.Wait(1);
        Assert.False(characters.PlayerMain.CanBattle);
        ban.Dispose();
        // A second Dispose must change nothing, so that a ban is lifted just once.
        ban.Dispose();
        Assert.Equal((former, true), (characters.PlayerMain.DefaultWeapon, characters.PlayerMain.CanBattle));

        equipment.PlayWeaponEquip("Axe_Normal");
        // The hero is replaced while he shows the axe. The new one must not inherit the ban, nor
        // may the unfinished display block the next one.
        characters.RespawnMainCharacter();
        _game.Step(2);
        Assert.True(characters.PlayerMain.CanBattle);
        equipment.PlayWeaponEquip("Sword_Normal");
        // The ban shows that the sword was accepted this time, unlike the call that was ignored
        // above.
        Assert.False(characters.PlayerMain.CanBattle);
    }

    [Fact]
    public void EveryEffectOfAClipIsRegistered()
    {
        var assets = _game.Get<AssetStore>();
        // Looks only at public static fields of type Clip or MotionSet, so a clip kept elsewhere
        // is not checked. A motion set contributes all its clips, a single clip itself.
        var moments = typeof(EffectAssets).Assembly.GetTypes()
            .SelectMany(static type => type.GetFields(System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.Public))
            .Where(static field => field.FieldType == typeof(Clip) || field.FieldType == typeof(MotionSet))
            .SelectMany(static field => field.GetValue(null) is MotionSet motions ? motions.Clips : [(Clip)field.GetValue(null)!])
            .SelectMany(static clip => clip.Events)
            .Where(static moment => moment.Name == ClipEvents.Effect)
            .ToList();
        // Assert.All passes on an empty list, so a search that finds nothing has to fail here.
        Assert.NotEmpty(moments);
        Assert.All(moments, moment => Assert.NotNull(assets.Load<ITemplate>(moment.Asset)));
    }

    private static void AddEffects(AssetStore assets)
    {
        // The key ends in the same name that the test passes to CreateVfx.
        assets.Add(VfxInfo.Folder + "/steady", new VfxInfo("steady", Steady, 1));
        assets.Add(VfxInfo.Folder + "/short", new VfxInfo("short", Short, 0));
    }
}
