using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Construction.Zones;

/// <summary>
/// The timer of a building's construction or upgrade. The save holds its start time, so it continues while the game is closed. Skipping time
/// moves the start back.
/// </summary>
public sealed class ZoneTimer
{
    private const string AdPlacement = "ad_rewarded_time_skip_build";

    private readonly BuildingView _building;
    private readonly TriggerZone? _uiZone;
    private readonly UiTimerBuildingView _view;
    private readonly ZoneServices _services;

    /// <param name="uiZone">While the hero is in this zone, the player can skip time.</param>
    public ZoneTimer(BuildingView building, TriggerZone? uiZone, UiTimerBuildingView view, ZoneServices services)
    {
        (_building, _uiZone, _view, _services) = (building, uiZone, view, services);
        view.buttonClaim.Clicked.Subscribe(_ => End()).TiedTo(building);
        view.buttonSpeedup.Clicked.Subscribe(_ => SpeedUp()).TiedTo(building);
        view.LeftChanged.Subscribe(CheckClock).TiedTo(building);
        uiZone?.OnActivate.Subscribe(_ => ShowSpeedUp()).TiedTo(building);
        uiZone?.OnDeactivate.Subscribe(_ => ShowSpeedUp()).TiedTo(building);
    }

    /// <summary>Returns the whole time from the tables, in seconds.</summary>
    public required Func<int> BuildTime { get; init; }

    /// <summary>The saved start times by the guids of the buildings.</summary>
    public required Func<Dictionary<string, DateTime>> Saved { get; init; }

    /// <summary>Called when the time is over, or when the player has claimed the result.</summary>
    public required Action Complete { get; init; }

    public required Action<TimerStartForBuilding> Started { get; init; }

    /// <summary>Whether the save holds a start time.</summary>
    public bool IsRunning => Saved().ContainsKey(_building.Guid);

    public DateTime CompleteDateTime => Saved().TryGetValue(_building.Guid, out var start) ? start.AddSeconds(BuildTime()) : _services.Clock.UtcNow;
    public bool IsTimerComplete => CompleteDateTime <= _services.Clock.UtcNow;

    /// <summary>Starts the timer, or continues it from the save.</summary>
    public void Start()
    {
        // If the clock was set back, the timer restarts now instead of running for longer than a full construction.
        if (!Saved().TryGetValue(_building.Guid, out var start) || start > _services.Clock.UtcNow)
        {
            Saved()[_building.Guid] = _services.Clock.UtcNow;
            _services.Signals.Fire(new SignalSaveGame());
        }
        _building.ShowConstructionView(true);
        _uiZone?.ShowSimple(true);
        _view.Show(true);
        _view.buttonClaim.Object.IsActive = false;
        ShowSpeedUp();
        Started(new TimerStartForBuilding(CompleteDateTime, BuildTime(), _building.Entity));
        _view.StartTimer(CompleteDateTime, BuildTime(), TimeIsUp);
    }

    public void Skip(int seconds)
    {
        if (!IsRunning)
            return;
        Saved()[_building.Guid] -= TimeSpan.FromSeconds(seconds);
        _services.Signals.Fire(new SignalSaveGame());
        Start();
        if (IsTimerComplete)
            _services.SpeedUp.Close();
        else
            _services.SpeedUp.StartTimer(CompleteDateTime, BuildTime());
    }

    private void CheckClock(int left)
    {
        // The clock was set back during play.
        if (IsRunning && left > BuildTime())
            Start();
    }

    private void TimeIsUp()
    {
        _view.buttonSpeedup.Object.IsActive = false;
        _building.ShowConstructionViewComplete();
        if (_services.GameConfig.buildTimeAutocomplete)
            End();
        else
            _view.buttonClaim.Object.IsActive = true;
    }

    private void End()
    {
        if (!Saved().Remove(_building.Guid))
            return;
        _view.Show(false);
        _uiZone?.ShowSimple(false);
        _building.ShowConstructionView(false);
        _building.ShowFxBuildClaim();
        _services.Signals.Fire(new SignalSaveGame());
        Complete();
    }

    /// <summary>Shows the button to skip time. Construction and upgrade share this view, and at most one of them is running.</summary>
    private void ShowSpeedUp()
    {
        if (IsRunning)
            _view.buttonSpeedup.Object.IsActive = _uiZone is { IsActive: true } && !IsTimerComplete;
    }

    private void SpeedUp()
    {
        if (!IsRunning)
            return;
        _services.SpeedUp.Open(_building.BuildingData.Id, AdPlacement, Skip, close: null);
        _services.SpeedUp.StartTimer(CompleteDateTime, BuildTime());
    }
}

/// <summary>The timer of a building has started or was restored, or its end has changed.</summary>
/// <param name="TotalTime">In seconds.</param>
public readonly record struct TimerStartForBuilding(DateTime CompleteDateTime, int TotalTime, GameEntity Entity);
