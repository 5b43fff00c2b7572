using Keepshore.Engine.Animation;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle.Indicators;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Navigation;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Visuals;
using R3;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// The court before an enemy's keep. After the victory its zone appears, and the hero takes the island by stopping there. What is seen
/// then is a list of steps in the level's data.
/// </summary>
public sealed class CompleteLevelTriggerZone(string id = "") : BuildingView(id)
{
    private SignalBus _signals = null!;
    private ICharactersController _characters = null!;
    private ICurrencyController _purse = null!;
    private INavMeshController _navigation = null!;
    private ISoundController _sounds = null!;
    private GameConfig _config = null!;
    private UiVictoryViewPresenter? _victory;
    private TweenSystem _tweens = null!;
    private Control _control = null!;
    private ITargetIndicatorsController _arrows = null!;
    private bool _canActivate;

    public required TriggerZone TriggerZone { get; init; }

    /// <summary>Where the hero walks to when he takes it.</summary>
    public required SceneObject PlayerMainExitPoint { get; init; }

    /// <summary>What happens after he has stopped in the zone, in order.</summary>
    public required IReadOnlyList<CaptureStep> Capture { get; init; }

    /// <summary>Looks on meanwhile.</summary>
    public VirtualCamera? VirtualCamera { get; init; }

    /// <summary>Bars the way in until then.</summary>
    public SceneObject? Barrier { get; init; }

    /// <summary>Seen from the capture on.</summary>
    public SceneObject? VictoryEffects { get; init; }

    /// <summary>Heard when the hero takes it; fireworks if nothing else is said.</summary>
    public SoundFxData? SoundVictory { get; init; }

    public FeedbackPlayer? FeedbackCastleCapture { get; init; }

    /// <summary>Currencies by their ids that the hero finds there.</summary>
    public IReadOnlyList<(string Id, int Amount)> AddCurrencyOnCapture { get; init; } = [];

    /// <summary>The way on from here. Once it is open, there is nothing to take any more.</summary>
    public OcOpenIsland? OpenIsland { get; set; }

    public void Construct(
        SignalBus signals, ICharactersController characters, ICurrencyController purse, INavMeshController navigation, ISoundController sounds, GameConfig config, TweenSystem tweens,
        Control control, ITargetIndicatorsController arrows, UiVictoryViewPresenter? victory = null)
    {
        (_signals, _characters, _purse, _navigation, _sounds) = (signals, characters, purse, navigation, sounds);
        (_config, _tweens, _control, _arrows, _victory) = (config, tweens, control, arrows, victory);
        TriggerZone.Show(false);
        VirtualCamera?.Object.IsActive = false;
        VictoryEffects?.IsActive = false;
        TriggerZone.OnActivate.Where(_ => _canActivate).Subscribe(_ => Activate()).TiedTo(this);
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => LevelComplete()).TiedTo(this);
    }

    // The steps.

    /// <summary>He goes out of sight there, so nothing shows through the walls where he is.</summary>
    public void MoveMainCharacterToBuilding()
    {
        if (_characters.PlayerMain is not { } hero)
            return;
        hero.SetDestination(PlayerMainExitPoint.Transform.Position);
        hero.Object.Get<SeenThrough>()?.IsEnabled = false;
        hero.Object.Find<HealthBarView>()?.Object.IsActive = false;
    }

    public void HideMainCharacter() => _characters.ShowPlayerMain(false);

    /// <summary>The enemy's flag goes and the player's rises.</summary>
    public void ShowRewardFX()
    {
        Object.Find<Animator>()?.SetTrigger("victory");
        VictoryEffects?.IsActive = true;
        _signals.Fire(new SignalPlayFeedback(FeedbackCastleCapture));
    }

    public void ShowVictoryUI()
    {
        _signals.Fire(new SignalLevelComplete());
        _victory?.Open();
    }

    private void LevelComplete()
    {
        if (OpenIsland is { Entity.BuildingView.BuildingView.Level: > 0 })
            return;
        _canActivate = true;
        TriggerZone.Show(true);
        _arrows.CreateIndicatorCommon(TriggerZone.Object);
    }

    private void Activate()
    {
        _canActivate = false;
        _sounds.PlayMusicTrack(false);
        TriggerZone.Show(false);
        Barrier?.IsActive = false;
        // The way in is open in the next step.
        _navigation.UpdateNavMeshNow(fireSignal: false, complete: null);
        VirtualCamera?.Object.IsActive = true;
        _control.Take(Controls.Movement | Controls.Camera).TiedTo(this);
        _signals.Fire(new SignalPlaySoundFx(SoundVictory ?? _config.GetSoundData().soundTownHallFireWork));
        foreach (var (id, amount) in AddCurrencyOnCapture)
        {
            if (_config.DeserializeCurrencyAmount(id, amount) is { } found)
                _purse.AddCurrency(found);
        }
        foreach (var step in Capture)
            _tweens.RealDelay(step.Seconds, () => step.Do(this)).TiedTo(this);
    }
}

/// <param name="Seconds">After the hero has stopped in the zone.</param>
/// <param name="Do">Mostly one of the steps that the zone offers.</param>
public sealed record CaptureStep(float Seconds, Action<CompleteLevelTriggerZone> Do);
