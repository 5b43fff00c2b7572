using System.Globalization;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Asks for something to happen so many times.</summary>
public abstract class AMissionCollectEventXTimes : Mission
{
    private int _currentCount;
    private int _requiredCount;

    public sealed override void Init()
    {
        if (!int.TryParse(MissionData.ParamX, CultureInfo.InvariantCulture, out _requiredCount))
            CompleteWithError($"Mission {MissionData} ParamX is not valid");
        else
            CollectEvents(OnEvent);
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentCulture, CaptionTemplate, _requiredCount);

    public override float GetProgressValue() => (float)_currentCount / _requiredCount;

    public override string GetProgressBarText() => $"{_currentCount}/{_requiredCount}";

    public override void SetProgress(float progress)
    {
        _currentCount = (int)MathF.Round(_requiredCount * progress);
        if (_currentCount >= _requiredCount)
            Complete();
    }

    /// <summary>Ties to the mission whatever tells of these events.</summary>
    protected abstract void CollectEvents(Action onEvent);

    private void OnEvent()
    {
        _currentCount++;
        UpdateProgress();
        if (_currentCount >= _requiredCount)
            Complete();
    }
}
