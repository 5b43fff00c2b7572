using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Shell.Utilities;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Writes the levels of all buildings to the log, and replaces the orders on the board.</summary>
public sealed class UiDebugInfoView(IDebugSheet sheet) : UiDebugPanel
{
    public readonly Button printBuildingsBtn = sheet.Button("Write buildings to the log");
    public readonly Button clearOrdersBtn = sheet.Line().Button("New orders");
    public readonly Button clearOrdersAndPushQueuedBtn = sheet.Button("First orders again");
    public readonly Button nextOrderBtn = sheet.Button("One more order");

    public void Construct(IBuildingsProvider buildings, IMarketOrdersService orders, IMarketOrdersDatabase ordersDatabase, Log log)
    {
        On(printBuildingsBtn, () =>
        {
            var table = new TablePrinter("Name", "Level");
            foreach (var entity in buildings.GetAllBuildings())
                table.Push(entity.Building.BuildingData.Id, entity.Building.Level.ToString(CultureInfo.InvariantCulture));
            log.Info($"[{nameof(UiDebugInfoView)}] Buildings table\n{table.Print()}");
        });
        On(clearOrdersBtn, orders.Clear);
        On(nextOrderBtn, () =>
        {
            orders.Next();
            log.Info($"[{nameof(UiDebugInfoView)}] {orders.ActiveOrders.LastOrDefault()}");
        });
        On(clearOrdersAndPushQueuedBtn, () =>
        {
            orders.Clear();
            foreach (var order in ordersDatabase.Config.queuedOrders)
                orders.Enqueue(order.required, order.reward);
        });
    }
}
