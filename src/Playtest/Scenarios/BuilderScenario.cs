using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios;

/// <summary>Base of scripts that gather, pay and build on the home island.</summary>
internal abstract class BuilderScenario(PreparedGame? stage = null) : Scenario(stage)
{
    /// <summary>Plays the parts that a script doesn't define step by step.</summary>
    protected KeenPlayer Keen => new(Player, Services);

    protected ICurrencyController Purse => Services.Get<ICurrencyController>();

    protected BuildingView Find(string id) => Services.Get<IBuildingsProvider>().GetBuildingViewById(id)!;

    protected void SetPurse(string id, long units) => Purse.SetCurrency(new CurrencyAmount(Purse.GetCurrencyDataById(id), units));

    /// <summary>Earns the price of a building and pays it. Takes a picture while paying and one of the building.</summary>
    protected void Build(string id, string shot)
    {
        foreach (var price in Find(id).BuildingData.PricesBuild)
            Keen.Gather(price.Id, price.Amount);
        Player.StopIn(Find(id).Entity.BuildTrigger.Data.BuildTriggerZone);
        Player.Wait(1);
        Shot(shot + "-paying");
        Player.WaitUntil(() => Find(id).Level == 1, id);
        Player.Wait(.4f);
        Shot(shot);
    }
}
