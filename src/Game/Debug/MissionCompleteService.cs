using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Debug;

/// <summary>
/// Gives testers what the current mission requires, and puts the hero where it can be completed. The game's own rules then complete it. Requirements that couldn't
/// be reached by playing are refused with a reason.
/// </summary>
public sealed class MissionCompleteService : IInitializable
{
    private readonly IMissionsController _missions;
    private readonly UiMissionsView _panel;
    private readonly IModalWindowController _windows;
    private readonly GameConfig _config;
    private readonly ICharactersController _characters;
    private readonly IBuildingsProvider _buildings;
    private readonly IResourceTargetProvider _sources;
    private readonly ICurrencyController _purse;
    private readonly IPlayerService _player;
    private readonly IMarketOrdersService _orders;
    private readonly IUpgradeSequenceController _upgrades;
    private readonly Scene _scene;
    private readonly HeroStance _stance;
    private readonly Log _log;
    private readonly Dictionary<string, Action<MissionData>> _ways;

    public MissionCompleteService(
        IMissionsController missions, UiMissionsView panel, IModalWindowController windows, GameConfig config, ICharactersController characters, IBuildingsProvider buildings,
        IResourceTargetProvider sources, ICurrencyController purse, IPlayerService player, IMarketOrdersService orders, IUpgradeSequenceController upgrades, Scene scene, HeroStance stance,
        Log log)
    {
        (_missions, _panel, _windows, _config, _characters, _buildings, _sources) = (missions, panel, windows, config, characters, buildings, sources);
        (_purse, _player, _orders, _upgrades, _scene, _stance, _log) = (purse, player, orders, upgrades, scene, stance, log);
        _ways = new()
        {
            ["BuildBuilding_X"] = Build,
            ["UpgradeBuilding_X_ToLevel_Y"] = Upgrade,
            ["UnlockBuildingByDestroyResource_X"] = Clear,
            ["Get_X_ResOfType_Y"] = row => Give([Available(AmountOf(row))]),
            ["Get_X_ResOfType_Y_Tutorial"] = row => Give([Available(AmountOf(row))]),
            ["Get_X_ResOfType_Y_From_Z"] = Fetch,
            ["Spend_X_ResOfType_Y_In_Z"] = Spend,
            ["Spend_X_ResOfType_Y_In_Z_Tutorial"] = Spend,
            ["Complete_X_Orders"] = FillOrders,
            ["GetLevel_X"] = row => GoToBattle(row, "Level not a number"),
            ["WinBattle_X_Times"] = row => GoToBattle(row, "Win battle count not a number"),
            ["Pickup_Interactive_Object_X"] = row => MoveTo(Required(MissionPickupInteractiveObjectX.Find(_buildings, row.ParamX), $"No interactable item '{row.ParamX}'").GetPosition()),
            ["UpgradeSkill_X_ToLevel_Y"] = Learn,
        };
    }

    public void Initialize()
    {
        _panel.completeMissionDebugBtn.Clicked.Subscribe(_ => Complete()).TiedTo(_panel);
        _missions.OnShowMissionInfo.Subscribe(mission => _panel.completeMissionDebugBtn.IsInteractable = _ways.ContainsKey(mission.MissionData.MissionType)).TiedTo(_panel);
    }

    private void Complete()
    {
        if (_missions.CurrentMission?.MissionData is not { } row || !_ways.TryGetValue(row.MissionType, out var way))
        {
            _log.Error($"[MissionCompleteService] No complete strategy for mission type '{_missions.CurrentMission?.MissionData.MissionType}'");
            return;
        }
        try
        {
            way(row);
            _panel.completeMissionDebugBtn.IsInteractable = false;
        }
        catch (MissionCompleteException e)
        {
            string text = $"Mission {row.Number} - {row.MissionType} complete failed.\n{e.Message}";
            _windows.UiNotificationOk(text);
            _log.Error(text);
        }
    }

    private void Build(MissionData row)
    {
        var building = Open(row.ParamX);
        Check(building.Level == 0, $"Building '{row.ParamX}' level must be zero");
        Give(Available(building.BuildingData.PricesBuild));
        MoveTo(building.Entity.HasBuildTrigger ? building.Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position : building.Transform.Position);
    }

    private void Upgrade(MissionData row)
    {
        var building = Open(row.ParamX);
        Check(building.Level > 0, $"Building '{row.ParamX}' not build");
        Give(Available(building.UpgradeData?.ResourceLevels.GetValueOrDefault(building.Level)?.UpgradePrices ?? []));
        MoveTo((building.Entity.HasUpgradeTrigger ? building.Entity.UpgradeTrigger.Data.UpgradeTriggerZone?.Transform : null)?.Position ?? building.Transform.Position);
    }

    private void Clear(MissionData row)
    {
        var building = Required(_buildings.GetBuildingViewById(row.ParamX), $"No building '{row.ParamX}'");
        if (building.Entity.HasUnlockBuildingByDestroyResources)
            building.Entity.UnlockBuildingByDestroyResources.Value.Clear(_characters.PlayerMain);
    }

    private void Fetch(MissionData row)
    {
        var building = Required(_buildings.GetBuildingViewById(row.ParamZ), $"No building '{row.ParamZ}'");
        Check(building.Entity.HasBuildingCollectionZone, $"Building '{row.ParamZ}' no collection zone");
        Check(building.Level > 0, $"Building '{row.ParamZ}' not build");
        var pile = building.Entity.BuildingCollectionZone.Data;
        var amount = AmountOf(row);
        // The mission may require more than fits at once.
        pile.Stock.Receive(amount.Id, amount.Amount);
        MoveTo(pile.CollectTriggerZone.Transform.Position);
    }

    private void Spend(MissionData row)
    {
        var building = Required(_buildings.GetBuildingViewById(row.ParamZ), $"No building '{row.ParamZ}'");
        var amount = Available(AmountOf(row));
        var place = Required(_sources.GetSpendPoint(building.Entity), $"Building '{row.ParamZ}' no spend point");
        Give([amount]);
        MoveTo(place.Transform.Position);
    }

    private void FillOrders(MissionData row)
    {
        int count = NumberIn(row.ParamX, "Orders count not a number");
        var open = _orders.ActiveOrders.Where(static order => !order.IsClaim).Take(count).ToArray();
        Check(open.Length == count, "Cannot complete automatic");
        foreach (var order in open)
        {
            Give(Available([.. (order.Requires ?? []).Select(line => _purse.Some(line.Id, line.Amount))]));
            _orders.Claim(order, isSkipped: false);
        }
    }

    private void GoToBattle(MissionData row, string error)
    {
        NumberIn(row.ParamX, error);
        MoveTo(Required(_scene.Find<StartBattleTriggerZone>(), "Cannot find object 'BattleStartTriggerZoneTravel'").TriggerZone.Transform.Position);
    }

    private void Learn(MissionData row)
    {
        int level = NumberIn(row.ParamY, "Upgrade level not a number");
        var hero = _characters.PlayerMain!;
        Check(Enum.TryParse<EUpgradeSequenceType>(row.ParamX, out var type), $"Upgrade sequence type '{row.ParamX}'");
        var track = Required(_upgrades.GetUpgradeSequence(hero.CharacterData.UpgradeSequenceList, type), $"Upgrade sequence type '{row.ParamX}'");
        while (hero.GetUpgradeLevelByType(type) + 1 < level)
        {
            Available(_upgrades.GetUpgradeSequenceItemByLevel(hero.CharacterData.UpgradeSequenceList, type, hero.GetUpgradeLevelByType(type))!.Price);
            bool isOpen = !_upgrades.IsLockedByBuildingLevelRequired(track)
                && !_upgrades.IsLockedByPlayerLevel(hero.CharacterData.UpgradeSequenceList, _upgrades.GetUpgradeSequenceDtoByType(type, hero.UpgradeSequenceDtoList)!);
            Check(isOpen, $"Upgrade sequence type '{row.ParamX}' to level {level} locked");
            _upgrades.UpgradeCharacter(hero, type);
        }
    }

    private BuildingView Open(string id)
    {
        var building = Required(_buildings.GetBuildingViewById(id), $"No building '{id}'");
        Check(!building.IsLocked, $"Building '{id}' is locked");
        return building;
    }

    private CurrencyAmount AmountOf(MissionData row)
        => new(Required(_purse.GetCurrencyDataById(row.ParamY), $"No currency '{row.ParamY}'"), NumberIn(row.ParamX, "Currency amount not a number"));

    private void Give(IEnumerable<CurrencyAmount> amounts)
    {
        foreach (var amount in amounts.Where(static amount => amount.Currency is { isXp: false }))
            _purse.AddCurrency(amount, playSound: true);
    }

    private void MoveTo(Vector3 place) => _stance.Put(place);

    private CurrencyAmount Available(CurrencyAmount amount) => Available([amount])[0];

    /// <summary>Returns the amounts, or reports all that aren't available yet in one message.</summary>
    private IReadOnlyList<CurrencyAmount> Available(IReadOnlyList<CurrencyAmount> amounts)
    {
        string missing = string.Join('\n', amounts.Where(amount => !IsAvailable(amount.Id)).Select(static amount => $"Unavailable resource '{amount.Id}'"));
        Check(missing.Length == 0, missing);
        return amounts;
    }

    private bool IsAvailable(string id)
        => _sources.GetFirstStep(id) is not null || _config.GetConvertersTableData().GetConvertByCurrencyId(id) is { } row && _player.Player.Level.CurrentValue >= row.SellFromLevel;

    private static int NumberIn(string text, string error)
    {
        Check(int.TryParse(text, CultureInfo.InvariantCulture, out int number), error);
        return number;
    }

    private static T Required<T>(T? thing, string error) where T : class
    {
        Check(thing is not null, error);
        return thing;
    }

    private static void Check([DoesNotReturnIf(false)] bool holds, string error)
    {
        if (!holds)
            throw new MissionCompleteException(error);
    }

    private sealed class MissionCompleteException(string message) : Exception(message);
}
