using Keepshore.Engine.Animation;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Navigation;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Services.Sounds;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// The court in front of an enemy's keep. The hero captures the island by stopping in its zone, which appears after the victory. <see cref="Capture"/>
/// lists the steps that follow.
/// </summary>
public sealed class CompleteLevelTriggerZone(string id = "") : BuildingView(id)
{
    /// <summary>Trigger of the flags' animator.</summary>
    public const string Captured = "victory";

    private SignalBus _signals = null!;
    private ICharactersController _characters = null!;
    private ICurrencyController _purse = null!;
    private INavMeshController _navigation = null!;
    private ISoundController _sounds = null!;
    private GameConfig _config = null!;
    private UiVictoryViewPresenter _victory = null!;
    private TweenSystem _tweens = null!;
    private Control _control = null!;
    private Tween _pinch;

    public required TriggerZone TriggerZone { get; init; }

    /// <summary>The point that the hero walks to during the capture.</summary>
    public required SceneObject PlayerMainExitPoint { get; init; }

    /// <summary>The steps that follow after the hero has stopped in the zone, in order.</summary>
    public required IReadOnlyList<CaptureStep> Capture { get; init; }

    /// <summary>The camera used during the capture.</summary>
    public VirtualCamera? VirtualCamera { get; init; }

    /// <summary>Keeps people from where the flag will rise, until the capture.</summary>
    public SceneObject? Barrier { get; init; }

    /// <summary>Visible from the capture on.</summary>
    public SceneObject? VictoryEffects { get; init; }

    public required SoundFxData SoundVictory { get; init; }

    public Feedback? FeedbackCastleCapture { get; init; }

    /// <summary>Ids and amounts of the currencies that the hero receives for the capture.</summary>
    public IReadOnlyList<(string Id, int Amount)> AddCurrencyOnCapture { get; init; } = [];

    /// <summary>
    /// The gate to the next part of the island. Once it is open, there is nothing to capture here. Not used so far: each island has only one court.
    /// </summary>
    public OcOpenIsland? OpenIsland { get; set; }

    public void Construct(
        SignalBus signals, ICharactersController characters, ICurrencyController purse, INavMeshController navigation, ISoundController sounds,
        GameConfig config, TweenSystem tweens, Control control, UiVictoryViewPresenter victory)
    {
        (_signals, _characters, _purse, _navigation, _sounds) = (signals, characters, purse, navigation, sounds);
        (_config, _tweens, _control, _victory) = (config, tweens, control, victory);
        TriggerZone.Show(false);
        VirtualCamera?.Object.IsActive = false;
        VictoryEffects?.IsActive = false;
        TriggerZone.OnActivate.Subscribe(_ => Activate()).TiedTo(this);
        signals.GetVictories().Where(_ => OpenIsland is not { Entity.Building.Level: > 0 }).Subscribe(_ => Appear()).TiedTo(this);
    }

    // The public methods below are steps for the capture.

    public void MoveMainCharacterToBuilding() => _characters.PlayerMain?.SetDestination(PlayerMainExitPoint.Transform.Position);

    /// <summary>Turns the hero the way that his place faces, and lets him cheer with his soldiers.</summary>
    public void Cheer()
    {
        if (_characters.PlayerMain is not { } hero)
            return;
        _tweens.Rotate(hero, new Vector3(0, PlayerMainExitPoint.Transform.Yaw, 0), .25f);
        hero.PlayVictoryAnimationLoop();
    }

    /// <summary>Raises the player's flag and starts the fireworks.</summary>
    public void ShowRewardFX()
    {
        VictoryEffects?.IsActive = true;
        Object.Find<Animator>()?.SetTrigger(Captured);
        _signals.Fire(new SignalPlayFeedback(FeedbackCastleCapture));
    }

    public void ShowVictoryUI()
    {
        _signals.Fire(new SignalLevelComplete());
        _victory.Open();
    }

    /// <summary>Lets the mark swell once a second, so that the player finds it.</summary>
    public void PinchZone()
    {
        if (TriggerZone.CanvasTriggerZone is not { } mark)
            return;
        var swelling = _tweens.Punch(mark, mark.Transform.LocalScale.X * .1f, .2f, vibrato: 10);
        _pinch = _tweens.Sequence().Append(swelling).Wait(.8f).Loop().TiedTo(TriggerZone);
    }

    private void Appear()
    {
        TriggerZone.Show(true);
        PinchZone();
    }

    private void Activate()
    {
        _sounds.PlayMusicTrack(false);
        _pinch.Kill();
        TriggerZone.Show(false);
        Barrier?.IsActive = false;
        // Opens the ground on which the barrier stood.
        _navigation.UpdateNavMeshNow(fireSignal: false, complete: null);
        VirtualCamera?.Object.IsActive = true;
        _control.Take(Controls.Movement | Controls.Camera).TiedTo(this);
        _signals.Fire(new SignalPlaySoundFx(SoundVictory));
        foreach (var (id, amount) in AddCurrencyOnCapture)
        {
            if (_config.DeserializeCurrencyAmount(id, amount) is { } found)
                _purse.AddCurrency(found);
        }
        foreach (var step in Capture)
            _tweens.RealDelay(step.Seconds, () => step.Do(this)).TiedTo(this);
    }
}

/// <param name="Seconds">Seconds after the hero has stopped in the zone.</param>
/// <param name="Do">The action, usually one of the steps that the zone offers.</param>
public sealed record CaptureStep(float Seconds, Action<CompleteLevelTriggerZone> Do);
