using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Progression.Hints;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>A step with an arrow over what it is about.</summary>
public abstract class PointingStep : TutorialStep
{
    private ITargetIndicatorsController _indicators = null!;
    private Log _log = null!;
    private Link<TargetIndicatorView> _indicator;

    protected TargetIndicatorView? Indicator => _indicator.Value;

    public void Construct(ITargetIndicatorsController indicators, Log log) => (_indicators, _log) = (indicators, log);

    /// <summary>Without a target there is no arrow.</summary>
    protected void PointAt(SceneObject? target, float yOffset = 0)
    {
        if (target is not null)
            _indicator = _indicators.CreateIndicator(target, yOffset);
    }

    protected override void CompleteStep() => Indicator?.Object.Destroy();

    /// <summary>Nobody waits for something that is not there.</summary>
    protected void Skip(string complaint)
    {
        _log.Error(complaint);
        Complete();
    }
}
