using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>
/// Leads the player through the tutorial steps on and below its object. Each step starts when its required steps are completed.
/// The save identifies steps by their guids.
/// </summary>
public sealed class TutorialSceneController : InjectedSceneComponent
{
    private readonly Subject<Unit> _onInitComplete = new();
    private IServices _services = null!;
    private IGameDataController _data = null!;
    private SignalBus _signals = null!;
    private IReadOnlyList<TutorialStep> _tutorialSteps = [];
    private bool _canActivateIncompleteSteps = true;

    /// <summary>Whether players with a save skip the tutorial.</summary>
    public bool skipIfOldPlayer { get; init; }

    public Feedback? feedbackStepComplete { get; init; }

    /// <summary>Emits when the tutorial has started or continued.</summary>
    public Observable<Unit> OnInitComplete => _onInitComplete;

    private LevelVo Save => _data.CurrentGameData.LevelVo;

    public void Construct(IServices services, IGameDataController data, SignalBus signals, GameConfig config)
    {
        (_services, _data, _signals) = (services, data, signals);
        if (config.tutorialEnable)
            data.OnSetLoadedData.Subscribe(SetUp).TiedTo(this);
    }

    /// <summary>Whether any step isn't completed yet.</summary>
    public bool HasActiveStep() => _tutorialSteps.Any(static step => !step.IsComplete);

    private void SetUp(LoadedData loaded)
    {
        if (skipIfOldPlayer && !loaded.IsDefaultData)
            return;
        _tutorialSteps = Object.FindAll<TutorialStep>();
        _signals.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => Begin()).TiedTo(this);
        _signals.GetStream<SignalCompleteTutorialSteps>().Subscribe(signal => CompleteOthers(signal.Owner)).TiedTo(this);
        foreach (var step in _tutorialSteps)
        {
            _services.Inject(step);
            step.OnActivate.Subscribe(SaveActive).TiedTo(this);
            step.OnComplete.Subscribe(ActivateNext).TiedTo(this);
        }
    }

    /// <summary>
    /// Continues with the step where the player left off. If that was in another level, or is completed, all steps start whose required ones are completed.
    /// </summary>
    private void Begin()
    {
        foreach (string guid in Save.TutorialStepsCompleted)
            _tutorialSteps.FirstOrDefault(step => step.Guid == guid)?.SetIsComplete(true);
        if (_tutorialSteps.FirstOrDefault(step => step.Guid == Save.TutorialStepActive) is { IsComplete: false } last)
        {
            last.Activate();
        }
        else
        {
            foreach (var step in _tutorialSteps.Where(step => !step.hasRequiredSteps || step.RequiredSteps.All(IsMet)).ToArray())
                step.Activate();
        }
        _onInitComplete.OnNext(Unit.Default);
    }

    private void SaveActive(TutorialStep step)
    {
        if (Save.TutorialStepActive != step.Guid)
        {
            Save.TutorialStepActive = step.Guid;
            _signals.Fire(new SignalSaveGame());
        }
        _signals.SendAnalytics("tutorial_step", ("step_name", step.stepName));
    }

    private void ActivateNext(TutorialStep done)
    {
        _signals.Fire(new SignalPlayFeedback(feedbackStepComplete));
        var completed = Save.TutorialStepsCompleted;
        if (!completed.Contains(done.Guid))
            completed.Add(done.Guid);
        if (!_canActivateIncompleteSteps)
            return;
        foreach (var step in _tutorialSteps.Where(step => step is { hasRequiredSteps: true, IsComplete: false, IsActive: false }
            && step.RequiredSteps.All(IsMet)).ToArray())
            step.Activate();
    }

    /// <summary>Whether a required step is completed, or isn't in this level and therefore can't be.</summary>
    private bool IsMet(TutorialStep required) => required.IsComplete || !_tutorialSteps.Contains(required);

    private void CompleteOthers(TutorialStep owner)
    {
        _canActivateIncompleteSteps = false;
        foreach (var step in _tutorialSteps)
        {
            if (step is { IsActive: true, IsComplete: false } && step != owner)
                step.Complete();
        }
    }
}

/// <summary>Sent when the battle is won. Completes all active steps except the owner, and prevents others from starting.</summary>
public readonly record struct SignalCompleteTutorialSteps(TutorialStep Owner);
