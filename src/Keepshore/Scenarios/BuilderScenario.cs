using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Debug.Playing;
using Keepshore.Game.Debug.Scripts;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Scenarios;

/// <summary>A script that gathers, pays and builds on the home island.</summary>
internal abstract class BuilderScenario(Options options, PreparedGame? begin = null) : Scenario(options, begin)
{
    /// <summary>Plays where the script leaves it to him.</summary>
    protected KeenPlayer Keen => new(Player, Services);

    protected ICurrencyController Purse => Services.Get<ICurrencyController>();

    protected BuildingView Find(string id) => Services.Get<IBuildingsProvider>().GetBuildingViewById(id)!;

    /// <summary>From now on the player has so much of it.</summary>
    protected void SetPurse(string id, long units) => Purse.SetCurrency(new CurrencyAmount(Purse.GetCurrencyDataById(id), units));

    /// <summary>Waits until the zone is open, walks into it and stands.</summary>
    protected void Stop(TriggerZone zone) => Player.StopIn(zone);

    /// <summary>Earns what a building costs and pays for it; a picture of both moments.</summary>
    protected void Build(string id, string shot)
    {
        foreach (var price in Find(id).BuildingData.PricesBuild)
            Keen.Gather(price.Id, price.Amount);
        Stop(Find(id).Entity.BuildTrigger.Data.BuildTriggerZone);
        Player.Wait(1);
        Shot(shot + "-paying");
        Player.WaitUntil(() => Find(id).Level == 1, id);
        Player.Wait(.4f);
        Shot(shot);
    }
}
