using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Tells a player who stops where he would pay for the next level, or at a counter, what the building waits for. Otherwise he would see only
/// that the mark is missing, or that nobody buys.
/// </summary>
public sealed class WaitingHint(
    IBuildingsProvider buildings, BuildingNeeds needs, IMainPlayerProvider players, HeroStance stance, IPlayerService player, IInputProvider input,
    ILocalizationProvider words, GameConfig config, Clock clock, UiHintsViewPresenter? hints = null) : ITickable
{
    /// <summary>Time without input after which the player has stopped, in seconds.</summary>
    private const float StopTime = 1;

    /// <summary>Maximum distance from the middle of the mark, in metres.</summary>
    private const float Reach = 2;

    private const float HintDuration = 4;

    /// <summary>Minimum time until a building tells the same again, in seconds.</summary>
    private const double Pause = 120;

    private readonly Dictionary<BuildingView, (string Words, double Time)> _told = [];

    public void Tick()
    {
        if (!clock.Every(15) || input.InactivityDelayS < StopTime || players.PlayerMain is not { } hero || hints is not { IsFree: true })
            return;
        foreach (var entity in buildings.GetAllBuildings())
        {
            if (entity.Building is { Level: > 0, IsEnemy: false } building && Describe(entity, hero.Transform.Position) is { Length: > 0 } reason
                && TryTell(building, reason))
                return;
        }
    }

    private bool TryTell(BuildingView building, string reason)
    {
        if (_told.TryGetValue(building, out var last) && last.Words == reason && clock.Realtime - last.Time < Pause)
            return false;
        _told[building] = (reason, clock.Realtime);
        hints!.ShowSimpleHint($"{building.GetCaptionLocalize()} – {reason}", HintDuration, complete: null);
        return true;
    }

    /// <summary>Returns what the building waits for, or null if nothing hinders it or the hero is elsewhere.</summary>
    private string? Describe(GameEntity entity, Vector3 hero)
    {
        if (entity.HasCounter && entity.Counter.Data is var counter && (counter.Stock.Total > 0 || !counter.HasCustomers)
            && IsAt(counter.CollectTriggerZone, hero))
            return DescribeLackOfCustomers(counter);
        // A hero at another mark has come for that one.
        return stance.Mark is null && entity is { HasUpgradeTrigger: true, Building.HasUpgradeProcess: false }
            && entity.UpgradeTrigger.Data is { AutoUpgrade: false, UpgradeTriggerZone: { Object.IsActive: false } zone } && IsAt(zone, hero)
            && HasComeSinceItClosed(zone)
            ? needs.Describe(entity.Building).Words
            : null;
    }

    private string? DescribeLackOfCustomers(OcCounter counter)
    {
        if (!counter.IsOpen)
        {
            var levels = counter.Goods.Select(good => config.GetCurrenciesData().GetDataById(good.Currency.Id)?.UnlockLevel ?? 0);
            int level = levels.Where(level => level > player.Player.Level.CurrentValue).DefaultIfEmpty().Min();
            return level > 0 ? words.Get("mission_caption_GetLevel_X", level) : null;
        }
        if (counter.FindMissingBuilding() is { } missing)
            return words.Get("mission_caption_BuildBuilding_X", missing.GetCaptionLocalize(1));
        return buildings.GetCashier() is { BuildingCollectionZone.Data.IsFull: true } cashier && config.GetCurrencyData(GameConfig.REGULAR_COINS) is { } coins
            ? words.Get("mission_caption_Get_X_ResOfType_Y_From_Z", words.GetInside(coins.GetCaptionForLocalize), cashier.Building.GetCaptionLocalize())
            : null;
    }

    /// <summary>
    /// Whether the player has given input since the mark disappeared. Otherwise his hero still stands where he has just paid, and asks for nothing.
    /// </summary>
    private bool HasComeSinceItClosed(TriggerZone mark) => (clock.Step - mark.ChangedAt) * Clock.StepLength > input.InactivityDelayS;

    private static bool IsAt(TriggerZone mark, Vector3 hero) => CharactersHelper.FlatDistance(mark.Transform.Position, hero) <= Reach;
}
