using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>The home island of a new game, with hands to play it by.</summary>
internal sealed class Town : IDisposable
{
    public Town() => Game.Arrive();

    public GameFixture Game { get; } = new();

    public BuildingView this[string id] => Game.Get<IBuildingsProvider>().GetBuildingViewById(id)!;

    public long Has(string currency) => Game.Get<ICurrencyController>().GetAmount(currency);

    public void Give(string currency, long amount)
        => Game.Get<ICurrencyController>().AddCurrency(new CurrencyAmount(Game.Get<GameConfig>().GetCurrencyData(currency), amount));

    /// <summary>Walks into the building's zone and stands.</summary>
    public void StopBefore(string id)
    {
        var zone = this[id].Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position;
        Game.WalkTo(zone.X, zone.Z);
    }

    public void Dispose() => Game.Dispose();
}
