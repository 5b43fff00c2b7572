/*
 * Attaches a handler to each button in Construct, which works directly on the services passed to
 * it and keeps no state of its own. Importing replaces configuration tables from text and then
 * restores the progress data of the buildings. The order buttons clear, extend or refill the board
 * through the orders service, and the print buttons only read and log.
 */
using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Services.Utilities;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Writes the levels of all buildings to the log, replaces the orders on the board, and exchanges tables as text.</summary>
public sealed class UiDebugInfoView(IDebugSheet sheet) : UiDebugPanel
{
    public readonly Button printBuildingsBtn = sheet.Button("Write buildings to the log");
    public readonly Button clearOrdersBtn = sheet.Line().Button("New orders");
    public readonly Button clearOrdersAndPushQueuedBtn = sheet.Button("First orders again");
    public readonly Button nextOrderBtn = sheet.Button("One more order");
    public readonly Button printOrdersBtn = sheet.Button("Orders to the log");

    /// <summary>Writes the present tables to the folder "Json" beside the save.</summary>
    public readonly Button exportTablesBtn = sheet.Line().Button("Tables as JSON");

    /// <summary>Reads prices, times and requirements of buildings from that folder, where a designer may have changed them.</summary>
    public readonly Button importBuildingsBtn = sheet.Button("Buildings from JSON");

    public void Construct(
        IBuildingsProvider buildings, IBuildingsController construction, IMarketOrdersService orders, IMarketOrdersDatabase ordersDatabase, GameConfig config,
        TableExport tables, Log log)
    {
        On(exportTablesBtn, tables.ExportToJson);
        On(importBuildingsBtn, () =>
        {
            // Pairs each table key with its file name. Both tables are replaced before any
            // building is restored, so that no building is rebuilt from a mix of new and old rows.
            foreach (var (key, name) in ((string, string)[])[(BuildingsTableData.BuildingsKey, TableExport.PathJsonBuildingsData),
                (BuildingsTableData.UpgradesKey, TableExport.PathJsonBuildingsUpgradeData)])
            {
                // A null or empty text leaves the present table in place, so either file can be
                // imported alone.
                if (tables.LoadTxtFromDataPath(name) is { Length: > 0 } rows)
                    config.ReplaceTable(key, rows);
            }
            // The marks show and take what was read before.
            foreach (var entity in buildings.GetAllBuildings())
                construction.RestoreBuildingProgressData(entity);
        });
        On(printBuildingsBtn, () =>
        {
            // Collects all buildings into one table first, so that they form a single log entry.
            var table = new TablePrinter("Name", "Level");
            foreach (var entity in buildings.GetAllBuildings())
                table.Push(entity.Building.BuildingData.Id, entity.Building.Level.ToString(CultureInfo.InvariantCulture));
            log.Info($"[{nameof(UiDebugInfoView)}] Buildings table\n{table.Print()}");
        });
        On(clearOrdersBtn, orders.Clear);
        On(nextOrderBtn, () =>
        {
            orders.Next();
            // The list pattern picks the last active order. With an empty list it gives null,
            // which prints as nothing after the prefix.
            log.Info($"[{nameof(UiDebugInfoView)}] {(orders.ActiveOrders is [.., var last] ? last : null)}");
        });
        On(printOrdersBtn, () =>
        {
            // Writes one entry per order, each with the bonus multiplier, so an empty board logs
            // nothing.
            foreach (var order in orders.ActiveOrders)
                log.Info($"HouseBonusMult : {orders.GetHouseBonusMult()}\nOrder info : {order}");
        });
        On(clearOrdersAndPushQueuedBtn, () =>
        {
            // Clearing comes first, so that the configured orders are queued on an emptied board,
            // in the order in which the database lists them.
            orders.Clear();
            foreach (var order in ordersDatabase.Config.queuedOrders)
                orders.Enqueue(order.required, order.reward);
        });
    }
}
