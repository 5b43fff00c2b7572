/*
 * Counts events until the number in ParamX is reached, then completes the mission. Init reads the
 * number and lets the subclass subscribe; from then on each event goes through OnEvent.
 * SetProgress relies on the number, so it must come after Init.
 */
using System.Globalization;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Requires an event to happen a number of times.</summary>
public abstract class AMissionCollectEventXTimes : Mission
{
    private int _currentCount;

    protected int RequiredCount { get; private set; }

    public sealed override void Init()
    {
        if (!int.TryParse(MissionData.ParamX, CultureInfo.InvariantCulture, out int required))
        {
            CompleteWithError($"Mission {MissionData} ParamX is not valid");
            return;
        }
        // Must be set before CollectEvents, since a subclass may call onEvent at once for events
        // that have already happened.
        RequiredCount = required;
        if (required > 0)
            CollectEvents(OnEvent);
        else
            Complete();
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentUICulture, CaptionTemplate, RequiredCount);

    /// <summary>
    /// Max avoids a division by zero: 0 of 0 gives 0 / 1 = 0.
    /// </summary>
    public override float GetProgressValue() => (float)_currentCount / Math.Max(1, RequiredCount);

    public override string GetProgressBarText() => $"{_currentCount}/{RequiredCount}";

    public override void SetProgress(float progress)
    {
        _currentCount = (int)MathF.Round(RequiredCount * progress);
        if (_currentCount >= RequiredCount)
            Complete();
    }

    /// <summary>Subscribes to the events. The subscriptions must be tied to the mission.</summary>
    protected abstract void CollectEvents(Action onEvent);

    private void OnEvent()
    {
        _currentCount++;
        UpdateProgress();
        if (_currentCount >= RequiredCount)
            Complete();
    }
}
