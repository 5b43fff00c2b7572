/*
 * Builds up the home island from a new game and keeps accounts of it. Count adds all income to
 * _earned, while Build, PayAndRestart and Upgrade spend it; CheckPurse then compares the purse
 * with what was earned less the prices of the levels reached. Only after that does Prepare give
 * levels and money away, for the upgrade with a timer, because such gifts would upset the
 * accounts.
 */
using Keepshore.Engine.Scripts;
using Keepshore.Game.Data;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Scenarios;

/// <summary>
/// The first buildings of a new game, by honest work and with a restart in the middle of a payment. What was earned, less what the
/// buildings cost, must be in the purse and in the zones at the end.
/// </summary>
internal sealed class FirstChapterScenario(Options options) : BuilderScenario(options)
{
    private const string House = "BuildingHouse1", Tent = "BuildingTradeTent", Woodcutter = "BuildingWoodcutter", Smith = "BuildingBlacksmithUnlock", Sawmill = "BuildingSawmill";

    /// <summary>
    /// Income by currency, beginning with what the new game already holds. It belongs to the
    /// scenario and so outlives the restart.
    /// </summary>
    private readonly Dictionary<string, long> _earned = [];

    public override void Play()
    {
        Arrive(SceneNames.Home);
        foreach (var (id, amount) in Purse.Currencies)
            _earned[id] = amount;
        Count();
        Shot("1-new-game");

        Build(House, "2-house");
        Gather("Wood", 30);
        PayAndRestart(Tent);
        Build(Tent, "4-tent");
        Build(Woodcutter, "5-woodcutter");
        Build(Smith, "6-smith");
        ClearPlot(Sawmill);
        Build(Sawmill, "8-sawmill");
        Upgrade(House, "9-house-2");
        CheckPurse();

        Prepare();
        UpgradeWithTimer(House);
    }

    /// <summary>Everything that comes into the purse from now on.</summary>
    private void Count() => Purse.OnCurrencyAdd.Subscribe(amount => _earned[amount.Id] = _earned.GetValueOrDefault(amount.Id) + amount.Amount);

    private void PayAndRestart(string id)
    {
        // The amount below must be a settled one, since the sum after the restart is compared with
        // it exactly.
        Rest();
        long before = Purse.GetAmount("Wood");
        Stop(Find(id).Entity.BuildTrigger.Data.BuildTriggerZone);
        // Waits until more than 5 wood has left the purse, so that the restart falls into a
        // payment that has begun.
        Player.Until(() => Purse.GetAmount("Wood") < before - 5, "a part of the price in the ground");
        Restart();
        Arrive(SceneNames.Home);
        // Subscribes again, to the purse that Services gives after the restart.
        Count();
        // Wood may move from the purse to the zone, but none may be lost or doubled. With 40
        // before, 34 in the purse and 6 in the zone are right.
        if (Purse.GetAmount("Wood") + Paid(id).GetValueOrDefault("Wood") != before)
            throw new ScriptException($"{before} wood before the restart, {Purse.GetAmount("Wood")} and {Paid(id).GetValueOrDefault("Wood")} in the zone after it");
        Shot("3-after-restart");
    }

    private void ClearPlot(string id)
    {
        var stumps = Find(id).Entity.UnlockBuildingByDestroyResources.Value.Resources;
        // The wait in the loop ends on the same condition that drops a stump from this search, so
        // each round leaves one less. Stumps that can't be collected are passed over.
        while (stumps.FirstOrDefault(stump => !stump.IsGone && stump.CanCollect) is { } stump)
        {
            GoTo(stump);
            Player.Until(() => stump.IsGone || !stump.CanCollect, "a stump less");
        }
        Shot("7-plot");
    }

    private void CheckPurse()
    {
        // What is on its way to the purse counts when it has landed.
        Player.Wait(4);
        var spent = new Dictionary<string, long> { ["Wood"] = WoodSold };
        foreach (string id in (string[])[House, Tent, Woodcutter, Smith, Sawmill])
        {
            var building = Find(id);
            // Adds the prices of the upgrades to that of building. A house of level 2 gives
            // Range(2, 1), which is level 2 alone; at level 1 the range is empty. The building
            // must stand, as level 0 would make the count negative and throw.
            foreach (var price in building.BuildingData.PricesBuild.Concat(Enumerable.Range(2, building.Level - 1).SelectMany(level => Prices(id, level))))
                spent[price.Id] = spent.GetValueOrDefault(price.Id) + price.Amount;
        }
        foreach (string id in (string[])["Wood", "RegularCoins", "Planks"])
        {
            long expected = _earned.GetValueOrDefault(id) - spent.GetValueOrDefault(id);
            if (Purse.GetAmount(id) != expected)
                throw new ScriptException($"{Purse.GetAmount(id)} {id} in the purse, but {_earned.GetValueOrDefault(id)} earned less {spent.GetValueOrDefault(id)} paid");
        }
    }

    /// <summary>As if the player had come further: the castle's third level allows a house's fourth.</summary>
    private void Prepare()
    {
        Find("Castle").LevelUp(3);
        Find(House).LevelUp(3);
        foreach (var price in Prices(House, 4))
            Purse.AddCurrency(price);
        // Count isn't called after this restart, because the accounts are already checked.
        Player.Wait(3);
        Restart();
        Arrive(SceneNames.Home);
    }

    private void UpgradeWithTimer(string id)
    {
        Stop(Find(id).Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Player.Until(() => Find(id).HasUpgradeProcess, "scaffolding");
        Player.Wait(2);
        Shot("10-scaffolding");
        Player.Until(() => Find(id).Level == 4, "the fourth level", patience: 90);
        Player.Wait(.5f);
        Shot("11-house-4");
    }

    /// <summary>
    /// What the saved level holds as paid into the building's zone, by currency; empty if there's
    /// no entry for the building.
    /// </summary>
    private Dictionary<string, long> Paid(string id)
        => Services.Get<IGameDataController>().CurrentGameData.LevelVo.BuildZoneAccumulated!.GetValueOrDefault(Find(id).Guid) ?? [];
}
