/*
 * Counts events towards the number in ParamX, with one subclass for each source of events. Init
 * parses the number and then has the subclass subscribe. Each event goes through OnEvent, which
 * raises the count, reports the progress and completes the mission at the goal. SetProgress
 * restores the count from a fraction, so it needs the number that Init has read.
 */
using System.Globalization;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;
using Keepshore.Game.Characters;
using Keepshore.Game.Inventory;
using R3;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Asks for something to happen so many times.</summary>
public abstract class AMissionCollectEventXTimes : Mission
{
    private int _currentCount;
    private int _requiredCount;

    public sealed override void Init()
    {
        // When parsing fails nothing is subscribed, so no event can reach OnEvent.
        if (!int.TryParse(MissionData.ParamX, CultureInfo.InvariantCulture, out _requiredCount))
            CompleteWithError($"Mission {MissionData} ParamX is not valid");
        else
            CollectEvents(OnEvent);
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentCulture, CaptionTemplate, _requiredCount);

    /// <summary>
    /// The cast comes before the division to keep the fraction: 1 of 4 gives 0.25 instead of 0.
    /// </summary>
    public override float GetProgressValue() => (float)_currentCount / _requiredCount;

    public override string GetProgressBarText() => $"{_currentCount}/{_requiredCount}";

    public override void SetProgress(float progress)
    {
        // Reverses GetProgressValue: 2 of 3 arrives as about 0.667, and times 3 that rounds to 2.
        // A cast without rounding could lose one to float error.
        _currentCount = (int)MathF.Round(_requiredCount * progress);
        if (_currentCount >= _requiredCount)
            Complete();
    }

    /// <summary>Ties to the mission whatever tells of these events.</summary>
    protected abstract void CollectEvents(Action onEvent);

    private void OnEvent()
    {
        _currentCount++;
        // Comes before the check, so that the last event is reported as progress too.
        UpdateProgress();
        if (_currentCount >= _requiredCount)
            Complete();
    }
}

/// <summary>The player has come. One who is only passing does not count.</summary>
public sealed class MissionGameLaunch(Clock clock) : AMissionCollectEventXTimes
{
    private static readonly TimeSpan Stay = TimeSpan.FromSeconds(1);

    /// <summary>
    /// The timer fires once, so one run of the mission adds at most 1 to the count. If the mission
    /// is disposed within that second, nothing is counted.
    /// </summary>
    protected override void CollectEvents(Action onEvent) => Observable.Timer(Stay, clock.GameTime).Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Missions of the story, whichever way they end.</summary>
public sealed class MissionCompleteXMissions(IMissionsController missions) : AMissionCollectEventXTimes
{
    protected override void CollectEvents(Action onEvent) => missions.OnCurrentMissionComplete.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionMergeEquipmentXTimes(IInventoryItemsProvider inventory) : AMissionCollectEventXTimes
{
    protected override void CollectEvents(Action onEvent) => inventory.OnMerge.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionUpgradeEquipmentXTimes(IInventoryItemsProvider inventory) : AMissionCollectEventXTimes
{
    protected override void CollectEvents(Action onEvent) => inventory.OnUpgrade.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionWinXBattles(SignalBus signals) : AMissionCollectEventXTimes
{
    /// <summary>
    /// Battles that end without a win send the signal too, so they are filtered out here.
    /// </summary>
    protected override void CollectEvents(Action onEvent)
        => signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionDefeatXEnemies(ICharactersController characters) : AMissionCollectEventXTimes
{
    /// <summary>
    /// Counts the death of any enemy, whoever or whatever caused it.
    /// </summary>
    protected override void CollectEvents(Action onEvent)
        => characters.OnDeathCharacter.Where(static character => character.IsEnemy).Subscribe(_ => onEvent()).TiedTo(Disposable);
}
