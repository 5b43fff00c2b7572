using Keepshore.Desktop.Windows;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>The first buildings, paid from a full purse.</summary>
internal sealed class TownScenario(Options options) : Scenario(options)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Give("Wood", 700);
        Give("RegularCoins", 700);
        Player.Wait(1);
        Shot("plot");
        Build("BuildingHouse1");
        Player.Wait(2.2f);
        Shot("next");
        Player.Wait(3);
        Build("BuildingTradeTent");
        Player.Wait(5);
        Build("BuildingWoodcutter");
        Player.Wait(5);
        Upgrade("BuildingHouse1");
        Shot("village");
        Build("BuildingBlacksmithUnlock");
        Player.Wait(4);
        Find("Castle").LevelUp(3);
        Find("BuildingHouse1").LevelUp(3);
        Stop(Find("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Player.Until(() => Find("BuildingHouse1").HasUpgradeProcess, "scaffolding");
        Player.Wait(2);
        Shot("scaffolding");
        Give("Experience", 300);
        Player.Wait(1);
        Player.Until(() => Player.Loop.Director.IsIdle, "the camera's return");
        Player.WalkTo(0, -5);
        Shot("castle");
    }

    private void Build(string id)
    {
        var building = Find(id);
        Stop(building.Entity.BuildTrigger.Data.BuildTriggerZone);
        Player.Wait(1.2f);
        Shot($"{id}-paying");
        Player.Until(() => building.Level == 1, id);
        Player.Wait(.35f);
        Shot($"{id}-rising");
    }

    private void Upgrade(string id)
    {
        var building = Find(id);
        int next = building.Level + 1;
        Stop(building.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        Player.Wait(1.5f);
        Shot($"{id}-{next}-paying");
        Player.Until(() => building.Level == next, $"{id} {next}");
        Player.Wait(1);
    }

    private void Stop(TriggerZone zone)
    {
        Player.Until(() => zone.Object.IsActiveInScene && Player.Loop.Director.IsIdle, $"the zone of {zone.Object.Parent!.Name}");
        Player.WalkTo(zone.Transform.Position);
    }

    private BuildingView Find(string id) => Services.Get<IBuildingsProvider>().GetBuildingViewById(id)!;

    private void Give(string currency, int amount)
        => Services.Get<ICurrencyController>().AddCurrency(new CurrencyAmount(Services.Get<GameConfig>().GetCurrencyData(currency), amount));
}
