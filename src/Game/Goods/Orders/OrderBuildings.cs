using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Orders;

/// <summary>The buildings that matter for orders: all increase the pay, and some give places on the board.</summary>
public sealed class OrderBuildings(GameConfig config, IMarketOrdersDatabase database, IBuildingsProvider buildings)
{
    public bool HasTradeTent => buildings.GetTradeTent()?.Building.Level > 0;

    /// <summary>Number of places on the board.</summary>
    public int Places => Math.Clamp(All.Where(static each => each.View.Level > 0).Sum(static each => each.Places), 0, database.Settings.maxOrdersCount);

    /// <summary>Factor by which these buildings increase the pay.</summary>
    public float PayMultiplier
        => 1 + All.Where(static each => each.View.Level > 0)
            .Sum(each => config.GetHousesTableData().GetBuildingsPurchaseMult(each.View.BuildingData.Id, each.View.Level));

    /// <summary>Emits when another of these buildings is built.</summary>
    public Observable<BuildingView> OnBuild => Observable.Merge(All.Where(static each => each.View.Level <= 0).Select(static each => each.View.OnBuild));

    private IEnumerable<(BuildingView View, int Places)> All
    {
        get
        {
            foreach (var (id, places) in database.Config.buildingsAddOrdersCount)
            {
                if (buildings.GetBuildingViewById(id) is { } building)
                    yield return (building, places);
            }
        }
    }
}
