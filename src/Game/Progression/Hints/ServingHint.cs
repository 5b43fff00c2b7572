using Keepshore.Engine.Storage;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Reminds the player to serve customers who wait at a stocked tent without a seller. Only words appear, since an arrow would contradict that of
/// the current mission. Once he has served for a while, he knows, and none appears again.
/// </summary>
public sealed class ServingHint(
    IBuildingsProvider buildings, IMainPlayerProvider players, ILocalizationProvider words, CanvasSystem canvases, Preferences preferences, Clock clock,
    UiHintsViewPresenter? hints = null, ScreenPanels? panels = null) : ITickable
{
    private const string IsLearnt = "Hints.Serving";

    private const float HintDelay = 10, HintDuration = 5;

    /// <summary>Time for which a player has to serve until he knows how, in seconds. Whoever only brings goods serves a customer by chance.</summary>
    private const float LearningTime = 8;

    private bool _isKnown = preferences.Has(IsLearnt);
    private float _secondsWaited, _secondsServed;
    private double _nextHintTime;

    /// <summary>Minimum time until the next reminder, in seconds. It doubles each time, for players who choose to do something else.</summary>
    private float _pause = 60;

    public void Tick()
    {
        if (_isKnown || buildings.GetTradeTent() is not { TradeTent.Data: var tent } || !HasWaitingCustomers(tent))
        {
            _secondsWaited = 0;
            return;
        }
        if (IsHeroAt(tent))
        {
            _secondsWaited = 0;
            _secondsServed += clock.Delta;
            if (_secondsServed > LearningTime)
                Remember();
            return;
        }
        _secondsWaited += clock.Delta;
        // Waits for other hints and windows, and for panels that cover the place of the hint.
        if (_secondsWaited < HintDelay || clock.Time < _nextHintTime || hints is not { IsFree: true }
            || panels?.Cover(canvases.AreaOf(hints.View.hintSimpleNotificationView.Body)) == true)
            return;
        _nextHintTime = clock.Time + _pause;
        _pause *= 2;
        hints.ShowSimpleHint(words.Get("building_description_BuildingTradeTent"), HintDuration, complete: null);
    }

    private void Remember()
    {
        _isKnown = true;
        preferences.Set(IsLearnt, 1);
    }

    private bool IsHeroAt(OcTradeTent tent) => players.PlayerMain?.TriggerZone == tent.TradeTriggerZonePlayerLeader;

    private static bool HasWaitingCustomers(OcTradeTent tent)
        => tent is { Level: > 0, NeedsHero: true, Stock.Total: > 0 } && tent.LevelData[0].CharacterFormation is { Seller: null, Characters.Count: > 0 };
}
