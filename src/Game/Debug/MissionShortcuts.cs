/*
 * Maps a mission type to a routine that reads ParamX, ParamY and ParamZ from the mission's row as
 * that type needs. The routines refuse by throwing MissionCompleteException through Check,
 * Required and NumberIn, or through MissionSupplies when a resource can't be had yet. Several of
 * them then hand out goods and end in MoveTo, leaving the last step to the game, while Clear,
 * FillOrders and Learn do the work themselves.
 */
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Progression.Missions;
using static Keepshore.Game.Debug.MissionCompleteException;

namespace Keepshore.Game.Debug;

/// <summary>
/// Prepares the end of missions: gives the player what a mission requires and puts the hero in the right place, or does the work for him.
/// Refuses when a building, resource or lesson that the mission needs isn't available yet.
/// </summary>
public sealed class MissionShortcuts
{
    /// <summary>Distance within which the hero counts as standing at a place, in metres.</summary>
    private const float NearDistance = 3;

    /// <summary>Time for which he steps aside. A mark that has just appeared doesn't serve him earlier.</summary>
    private const float AsideSeconds = 3.2f;

    private readonly ICharactersController _characters;
    private readonly IBuildingsProvider _buildings;
    private readonly IResourceTargetProvider _targets;
    private readonly IMarketOrdersService _orders;
    private readonly IUpgradeSequenceController _upgrades;
    private readonly MissionSupplies _supplies;
    private readonly Scene _scene;
    private readonly TweenSystem _tweens;
    /// <summary>
    /// Keyed by the Kind of a mission type. A type that has no entry here has no shortcut, and Has
    /// reports that.
    /// </summary>
    private readonly Dictionary<string, Action<MissionData>> _shortcuts;

    public MissionShortcuts(
        ICharactersController characters, IBuildingsProvider buildings, IResourceTargetProvider targets, IMarketOrdersService orders,
        IUpgradeSequenceController upgrades, MissionSupplies supplies, Scene scene, TweenSystem tweens)
    {
        (_characters, _buildings, _targets, _orders) = (characters, buildings, targets, orders);
        (_upgrades, _supplies, _scene, _tweens) = (upgrades, supplies, scene, tweens);
        _shortcuts = new()
        {
            [MissionBuildBuildingX.Kind] = Build,
            [MissionUpgradeBuildingXToLevelY.Kind] = Upgrade,
            [MissionUnlockBuildingByDestroyResourceX.Kind] = Clear,
            [MissionGetXResOfTypeY.Kind] = row => _supplies.Give([AmountOf(row)]),
            [MissionGetXResOfTypeYTutorial.Kind] = row => _supplies.Give([AmountOf(row)]),
            [MissionGetXResOfTypeYFromZ.Kind] = Fetch,
            [MissionSpendXResOfTypeYInZ.Kind] = Spend,
            [MissionSpendXResOfTypeYInZTutorial.Kind] = Spend,
            [MissionCompleteXOrders.Kind] = FillOrders,
            [MissionGetLevelX.Kind] = row => GoToBattle(row, "Level not a number"),
            [MissionWinBattleXTimes.Kind] = row => GoToBattle(row, "Win battle count not a number"),
            [MissionPickupInteractiveObjectX.Kind] = row
                => MoveTo(Required(MissionPickupInteractiveObjectX.Find(_buildings, row.ParamX), $"No interactable item '{row.ParamX}'").GetPosition()),
            [MissionUpgradeSkillXToLevelY.Kind] = Learn,
        };
    }

    /// <summary>
    /// Ask this before Take, whose indexer throws KeyNotFoundException for an unlisted type, and
    /// that isn't a MissionCompleteException.
    /// </summary>
    public bool Has(string missionType) => _shortcuts.ContainsKey(missionType);

    /// <exception cref="MissionCompleteException">Something that the mission needs isn't available yet, or its row is invalid.</exception>
    public void Take(MissionData row) => _shortcuts[row.MissionType](row);

    private void Build(MissionData row)
    {
        var building = FindUnlocked(row.ParamX);
        // Level 0 means not built yet, and the build prices handed out next apply only then.
        Check(building.Level == 0, $"Building '{row.ParamX}' level must be zero");
        _supplies.Give(building.BuildingData.PricesBuild);
        // Prefers the zone that starts the building work, and falls back to the building itself
        // when the entity has no such trigger.
        MoveTo(building.Entity.HasBuildTrigger ? building.Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position : building.Transform.Position);
    }

    private void Upgrade(MissionData row)
    {
        var building = FindUnlocked(row.ParamX);
        Check(building.Level > 0, $"Building '{row.ParamX}' not build");
        // Prices are looked up under the present level: a building at level 2 gets what entry 2
        // lists. Without upgrade data or an entry the list is empty, so nothing is given but the
        // hero still moves.
        _supplies.Give(building.UpgradeData?.ResourceLevels.GetValueOrDefault(building.Level)?.UpgradePrices ?? []);
        // Both a missing trigger and a trigger without a zone yield null here, and then the
        // position of the building serves instead.
        MoveTo((building.Entity.HasUpgradeTrigger ? building.Entity.UpgradeTrigger.Data.UpgradeTriggerZone?.Transform : null)?.Position
            ?? building.Transform.Position);
    }

    /// <summary>
    /// Needs neither goods nor a move, since the clearing is done directly in the hero's name.
    /// </summary>
    private void Clear(MissionData row)
    {
        var building = Required(_buildings.GetBuildingViewById(row.ParamX), $"No building '{row.ParamX}'");
        if (building.Entity.HasUnlockBuildingByDestroyResources)
            building.Entity.UnlockBuildingByDestroyResources.Value.Clear(_characters.PlayerMain);
    }

    /// <summary>
    /// Puts the goods into the building's pile instead of the purse, so that the hero collects them
    /// there. The checks and AmountOf come before Receive, so a refusal leaves the pile as it was.
    /// </summary>
    private void Fetch(MissionData row)
    {
        var building = Required(_buildings.GetBuildingViewById(row.ParamZ), $"No building '{row.ParamZ}'");
        Check(building.Entity.HasBuildingCollectionZone, $"Building '{row.ParamZ}' no collection zone");
        Check(building.Level > 0, $"Building '{row.ParamZ}' not build");
        var pile = building.Entity.BuildingCollectionZone.Data;
        var amount = AmountOf(row);
        // The mission may require more than the pile can hold.
        pile.Stock.Receive(amount.Id, amount.Amount);
        MoveTo(pile.CollectTriggerZone.Transform.Position);
    }

    private void Spend(MissionData row)
    {
        var building = Required(_buildings.GetBuildingViewById(row.ParamZ), $"No building '{row.ParamZ}'");
        var amount = AmountOf(row);
        // Reports an unavailable resource before a missing spend point. Give checks again, but it
        // comes only after the point is found, so that a refusal leaves the purse untouched.
        _supplies.Check([amount]);
        var place = Required(_targets.GetSpendPoint(building.Entity), $"Building '{row.ParamZ}' no spend point");
        _supplies.Give([amount]);
        MoveTo(place.Transform.Position);
    }

    private void FillOrders(MissionData row)
    {
        int count = NumberIn(row.ParamX, "Orders count not a number");
        // Take yields fewer orders when too few are open: with ParamX 3 and two unclaimed orders
        // the length is 2, and the next line refuses before anything is given. The array also
        // keeps the loop independent of changes that Claim may make to the active orders.
        var open = _orders.ActiveOrders.Where(static order => !order.IsClaim).Take(count).ToArray();
        Check(open.Length == count, "Cannot complete automatic");
        foreach (var order in open)
        {
            // Goods are given and claimed order by order, so a refusal at a later order leaves the
            // earlier ones claimed.
            _supplies.Give([.. order.Requires.Select(line => new CurrencyAmount(_supplies.Find(line.Id), line.Amount))]);
            _orders.Claim(order, isSkipped: false);
        }
    }

    private void GoToBattle(MissionData row, string error)
    {
        // The number is only validated and its value dropped, because the shortcut just brings the
        // hero to the start of a battle.
        NumberIn(row.ParamX, error);
        // At home, it is hidden until the pier is built.
        var start = _scene.Find<StartBattleTriggerZone>()?.TriggerZone;
        // The pattern fails both when no zone was found and when it is inactive, so one message
        // covers both cases. After it, start is known to be non-null.
        Check(start is { Object.IsActiveInScene: true }, "Cannot find object 'BattleStartTriggerZoneTravel'");
        MoveTo(start.Transform.Position);
    }

    /// <summary>
    /// Raises the lesson step by step. For ParamY 3 and a hero at level 0 the loop runs at 0 and 1
    /// and stops at 2, since 2 + 1 is no longer below 3. If the level is already reached, nothing
    /// happens. The loop relies on UpgradeCharacter raising the level.
    /// </summary>
    private void Learn(MissionData row)
    {
        int level = NumberIn(row.ParamY, "Upgrade level not a number");
        var hero = _characters.PlayerMain!;
        Check(Enum.TryParse<EUpgradeSequenceType>(row.ParamX, out var type), $"Upgrade sequence type '{row.ParamX}'");
        var lesson = Required(_upgrades.GetUpgradeSequence(hero.CharacterData.UpgradeSequenceList, type), $"Upgrade sequence type '{row.ParamX}'");
        // Missions count the levels of a lesson from 1, the hero from 0.
        while (hero.GetUpgradeLevelByType(type) + 1 < level)
        {
            // The hero's level, counted from 0, picks the price of the next step. Only
            // availability is checked and nothing is given. This and the locks are tested anew on
            // each pass, because they may change with the level, and steps already taken remain
            // after a refusal.
            _supplies.Check(_upgrades.GetUpgradeSequenceItemByLevel(hero.CharacterData.UpgradeSequenceList, type, hero.GetUpgradeLevelByType(type))!.Price);
            bool isOpen = !_upgrades.IsLockedByBuildingLevelRequired(lesson)
                && !_upgrades.IsLockedByPlayerLevel(hero.CharacterData.UpgradeSequenceList,
                    _upgrades.GetUpgradeSequenceDtoByType(type, hero.UpgradeSequenceDtoList)!);
            Check(isOpen, $"Upgrade sequence type '{row.ParamX}' to level {level} locked");
            _upgrades.UpgradeCharacter(hero, type);
        }
    }

    /// <summary>
    /// Gives an unknown id and a locked building separate messages, so a tester can tell a wrong
    /// row from missing progress.
    /// </summary>
    private BuildingView FindUnlocked(string id)
    {
        var building = Required(_buildings.GetBuildingViewById(id), $"No building '{id}'");
        Check(!building.IsLocked, $"Building '{id}' is locked");
        return building;
    }

    /// <summary>
    /// ParamX holds the number and ParamY the currency, so "50" and a valid currency id make 50 of
    /// it. The currency is looked up first, so its error wins when both are wrong.
    /// </summary>
    private CurrencyAmount AmountOf(MissionData row)
        => new(Required(_supplies.Find(row.ParamY), $"No currency '{row.ParamY}'"), NumberIn(row.ParamX, "Currency amount not a number"));

    /// <summary>Moves the hero to a place. If he stands there already, he steps aside first, since a mark serves him only when he comes.</summary>
    private void MoveTo(Vector3 place)
    {
        // Without a hero or his agent there is nobody to move, and this isn't treated as a
        // refusal.
        if (_characters.PlayerMain is not { Agent: { } agent } hero)
            return;
        if (Vector3.Distance(hero.Transform.Position, place) < NearDistance)
        {
            // Steps 6 metres back along z, twice the near distance, which puts him clearly outside
            // the radius before he returns.
            agent.Warp(place + new Vector3(0, 0, -2 * NearDistance));
            _tweens.GameDelay(AsideSeconds, () => agent.Warp(place)).TiedTo(hero);
        }
        else
        {
            agent.Warp(place);
        }
    }
}
