/*
 * Fills the purse, puts up four buildings and then drives the house through a paid upgrade and a
 * second one that is only begun. The first upgrade is awaited to its end, the second only until
 * its process runs, since the picture is to show the scaffolding.
 */
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>The first buildings, paid from a full purse.</summary>
internal sealed class TownScenario(Options options) : BuilderScenario(options)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Give("Wood", 700);
        Give("RegularCoins", 700);
        Player.Wait(1);
        Shot("plot");
        foreach (string id in (string[])["BuildingHouse1", "BuildingTradeTent", "BuildingWoodcutter", "BuildingBlacksmithUnlock"])
            Build(id, id);
        Stop(Find("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Player.Until(() => Find("BuildingHouse1").Level == 2, "a better house");
        Player.Wait(.4f);
        Shot("village");
        Find("Castle").LevelUp(3);
        // The levels are set directly here, without the hero or the purse, so that the next
        // upgrade starts from level 3.
        Find("BuildingHouse1").LevelUp(3);
        Player.WalkTo(0, -1.5f);
        Stop(Find("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Player.Until(() => Find("BuildingHouse1").HasUpgradeProcess, "scaffolding");
        Player.Wait(2);
        Shot("scaffolding");
    }

    /// <summary>
    /// Adds to what the purse already holds, so the amount is a minimum and not the final balance.
    /// </summary>
    private void Give(string currency, int amount)
        => Purse.AddCurrency(new CurrencyAmount(Services.Get<GameConfig>().GetCurrencyData(currency), amount));
}
