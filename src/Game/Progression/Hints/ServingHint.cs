using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Reminds the player to serve customers who wait at a stocked tent without a seller. Only words appear, since an arrow would contradict that of
/// the current mission.
/// </summary>
public sealed class ServingHint(
    IBuildingsProvider buildings, ILocalizationProvider words, CanvasSystem canvases, Clock clock, UiHintsViewPresenter? hints = null, ScreenPanels? panels = null) : ITickable
{
    private const float HintDelay = 10, HintDuration = 5;

    private float _secondsWaited;
    private double _nextHintTime;

    /// <summary>Minimum time until the next reminder, in seconds. It doubles each time, for players who choose to do something else.</summary>
    private float _pause = 60;

    public void Tick()
    {
        if (buildings.GetTradeTent() is not { TradeTent.Data: var tent } || !IsForgotten(tent))
        {
            _secondsWaited = 0;
            return;
        }
        _secondsWaited += clock.Delta;
        // Waits for other hints and windows, and for panels that cover the place of the hint.
        if (_secondsWaited < HintDelay || clock.Time < _nextHintTime || hints is null || canvases.Presses.Focus.TakesSteering || hints.HasActive()
            || panels?.Cover(canvases.AreaOf(hints.View.hintSimpleNotificationView.Body)) == true)
            return;
        _nextHintTime = clock.Time + _pause;
        _pause *= 2;
        hints.ShowSimpleHint(words.Get("building_description_BuildingTradeTent"), HintDuration, complete: null);
    }

    private static bool IsForgotten(OcTradeTent tent)
        => tent is { Level: > 0, ServiceTime: null, Stock.Total: > 0 } && tent.LevelData[0].CharacterFormation is { Seller: null, Characters.Count: > 0 };
}
