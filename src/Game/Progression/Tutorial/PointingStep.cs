using Keepshore.Game.Progression.Hints;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>A step with an arrow over its target.</summary>
public abstract class PointingStep : TutorialStep
{
    private ITargetIndicatorsController _indicators = null!;
    private Log _log = null!;
    private Link<TargetIndicatorView> _indicator;

    protected TargetIndicatorView? Indicator => _indicator.Value;

    public void Construct(ITargetIndicatorsController indicators, Log log) => (_indicators, _log) = (indicators, log);

    /// <summary>Places the arrow, if there is a target.</summary>
    protected void PointAt(SceneObject? target, float yOffset = 0)
    {
        if (target is not null)
            _indicator = _indicators.CreateIndicator(target, yOffset);
    }

    /// <summary>Points at something until this stream emits. If it is gone already, the step is done.</summary>
    protected void Await<T>(Component target, Observable<T> end)
    {
        if (target.IsGone)
        {
            Complete();
            return;
        }
        PointAt(target.Object);
        end.Subscribe(_ => Complete()).TiedTo(Disposable);
    }

    protected override void CompleteStep() => Indicator?.Object.Destroy();

    /// <summary>Logs an error and completes the step, so that the player doesn't wait for something that is missing.</summary>
    protected void Skip(string message)
    {
        _log.Error(message);
        Complete();
    }
}
