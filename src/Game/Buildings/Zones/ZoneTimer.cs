using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// Counts the time that a building takes once it is paid. The save keeps when it began, so it goes on while nobody plays; skipping
/// moves that date back.
/// </summary>
public sealed class ZoneTimer
{
    private const string AdPlacement = "ad_rewarded_time_skip_build";

    private readonly BuildingView _building;
    private readonly TriggerZone? _uiZone;
    private readonly UiTimerBuildingView _view;
    private readonly ZoneServices _services;

    /// <param name="uiZone">Whoever stands in it is offered to skip time.</param>
    public ZoneTimer(BuildingView building, TriggerZone? uiZone, UiTimerBuildingView view, ZoneServices services)
    {
        (_building, _uiZone, _view, _services) = (building, uiZone, view, services);
        view.buttonClaim.Clicked.Subscribe(_ => End()).TiedTo(building);
        view.buttonSpeedup.Clicked.Subscribe(_ => SpeedUp()).TiedTo(building);
        view.LeftChanged.Subscribe(CheckClock).TiedTo(building);
        uiZone?.OnActivate.Subscribe(_ => ShowSpeedUp()).TiedTo(building);
        uiZone?.OnDeactivate.Subscribe(_ => ShowSpeedUp()).TiedTo(building);
    }

    /// <summary>How many seconds it takes as the tables have it now.</summary>
    public required Func<int> BuildTime { get; init; }

    /// <summary>Where the save keeps when it began, by the guids of buildings.</summary>
    public required Func<Dictionary<string, DateTime>> Saved { get; init; }

    /// <summary>The time is over, and the player has seen it.</summary>
    public required Action Complete { get; init; }

    public required Action<TimerStartForBuilding> Started { get; init; }

    /// <summary>Whether the player sees the level. A wait that ended while he was away ends in front of him.</summary>
    public required Func<bool> IsSeen { get; init; }

    /// <summary>A start is in the save.</summary>
    public bool IsRunning => Saved().ContainsKey(_building.Guid);

    public DateTime CompleteDateTime => Saved().TryGetValue(_building.Guid, out var start) ? start.AddSeconds(BuildTime()) : _services.Clock.UtcNow;

    public bool IsTimerComplete => CompleteDateTime <= _services.Clock.UtcNow;

    /// <summary>Begins, or goes on from where the save left it.</summary>
    public void Start()
    {
        // Nobody waits longer because his clock was set back.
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
            _services.SpeedUp?.Close();
        else
            _services.SpeedUp?.StartTimer(CompleteDateTime, BuildTime());
    }

    /// <summary>Ends a wait whose time is over, where the player need not claim it.</summary>
    public void EndWhenTimeIsUp()
    {
        if (_services.GameConfig.buildTimeAutocomplete && IsRunning && IsTimerComplete)
            End();
    }

    private void CheckClock(int left)
    {
        // It was set back in play.
        if (IsRunning && left > BuildTime())
            Start();
    }

    private void TimeIsUp()
    {
        _view.buttonSpeedup.Object.IsActive = false;
        if (!_services.GameConfig.buildTimeAutocomplete)
            _view.buttonClaim.Object.IsActive = true;
        else if (IsSeen())
            End();
    }

    private void End()
    {
        if (!Saved().Remove(_building.Guid))
            return;
        _view.Show(false);
        _uiZone?.ShowSimple(false);
        _building.ShowConstructionView(false);
        _services.Signals.Fire(new SignalSaveGame());
        Complete();
    }

    /// <summary>Construction and upgrade of a building share its timer view, and at most one of them runs.</summary>
    private void ShowSpeedUp()
    {
        if (IsRunning)
            _view.buttonSpeedup.Object.IsActive = _services.SpeedUp is not null && _uiZone is { IsActive: true } && !IsTimerComplete;
    }

    private void SpeedUp()
    {
        if (!IsRunning)
            return;
        _services.SpeedUp!.Open(_building.BuildingData.Id, AdPlacement, Skip, close: null);
        _services.SpeedUp.StartTimer(CompleteDateTime, BuildTime());
    }
}

/// <summary>Stands over a building site: how long it takes, a way to shorten it, and the button that ends it.</summary>
public sealed class UiTimerBuildingView : UiTimerView
{
    public required Button buttonSpeedup { get; init; }

    public required Button buttonClaim { get; init; }
}

/// <summary>A building is being built until this time.</summary>
/// <param name="TotalTime">In seconds.</param>
public readonly record struct TimerStartForBuilding(DateTime CompleteDateTime, int TotalTime, GameEntity Entity);
