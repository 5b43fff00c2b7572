/*
 * Turns a request for a currency's source into a line of text and, where a place is known, a short
 * camera trip. A signal starts it, a search through the possible sources yields text and place
 * together, and the handler shows them. No state is kept between requests.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Answers where the player gets a currency: names it together with the place, and lets the camera fly there and back.</summary>
public sealed class SourceGuide(
    SignalBus signals, GameConfig config, IResourceTargetProvider targets, IBuildingsProvider buildings, ICameraHighlightController highlights,
    ITargetCameraController cameras, ITargetIndicatorsController indicators, UiHintsViewPresenter hints, ILocalizationProvider words, Lifetime lifetime)
    : IInitializable
{
    public void Initialize() => signals.GetStream<SignalShowSource>().Subscribe(Show).TiedTo(lifetime);

    private void Show(SignalShowSource signal)
    {
        // A request is dropped, not queued, while the camera doesn't follow the hero freely or if
        // the id has no data.
        if (cameras.IsBlockFollowToLeader || config.GetCurrencyData(signal.CurrencyId) is not { } currency)
            return;
        var (text, place) = Find(currency);
        hints.ShowSimpleHint(text, delay: 0, complete: null);
        // Without a place there is nothing to fly to, and a request from a window gets only the
        // words.
        if (place is null || signal.IsInWindow)
            return;
        var arrow = indicators.CreateIndicatorCommon(place);
        highlights.MoveCameraToTarget(place, config.delayMoveToUnlock, complete: () =>
        {
            // The arrow is destroyed with its target, which may vanish during the flight.
            if (!arrow.IsGone)
                arrow.Object.Destroy();
        });
    }

    /// <summary>Prefers what he can gather himself, as goals do, then what is made here, and last what he has to buy.</summary>
    private (string Text, SceneObject? Place) Find(CurrencyData currency)
    {
        string name = words.Get(currency.GetCaptionForLocalize);
        if (targets.GetNearestMiningResourceByType(currency.Id) is { } nearest)
            return (words.Get(config.GetMissionCaptionTemplate(MissionGetXResOfTypeY.Kind), name), nearest.Object);
        // For coins with the cashier at level 0 and the tent at level 1, this names the tent. With
        // both at 0, the search goes on to the market.
        if (FindMaker(currency.Id) is { } maker)
            return (Fetch(config.GetMissionCaptionTemplate(MissionGetXResOfTypeYFromZ.Kind), maker), targets.GetPlaceForProduct(maker));
        // The market counts only if it sells this currency at its current level, which the first
        // call hands to the second.
        if (targets.GetResourcesDisposeBuilding(out int level) is { } market && config.GetConvertersTableData().AvailableForBuy(currency.Id, level))
            return (Fetch("source_buy", buildings.GetCurrenciesExchange()!), market.triggerZone.Object);
        return (words.Get(currency.isImportant ? "source_goals" : "source_none", name), null);

        // Fills in two values, the good and then the building, so the templates used with it need
        // room for both.
        string Fetch(string key, GameEntity building)
            => words.Get(key, words.GetInside(currency.GetCaptionForLocalize), building.Building.GetCaptionLocalize());
    }

    /// <summary>Returns the nearest building that makes a good. Coins come from customers.</summary>
    private GameEntity? FindMaker(string id)
        => id != GameConfig.REGULAR_COINS ? targets.GetProductionCurrenciesBuildings(id)?.Entity
            : buildings.GetCashier() is { Building.Level: > 0 } cashier ? cashier
            : buildings.GetTradeTent() is { Building.Level: > 0 } tent ? tent : null;
}
