using System.Reflection;
using System.Text;
using Keepshore.Engine.Storage;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Missions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Keepshore.Game.Debug;

/// <summary>Writes the tables as JSON: each to a text of its own, and all that can be replaced to one file.</summary>
public sealed class TableExport(GameConfig config, IFileStore files, Log log)
{
    public const string JSON_FOLDER_NAME = "Json";
    public const string PathJsonBuildingsData = "BuildingsData";
    public const string PathJsonBuildingsUpgradeData = "BuildingsUpgradeData";

    private IFileStore Folder => files.Folder(JSON_FOLDER_NAME);

    /// <summary>Writes each table to its texts.</summary>
    public void ExportToJson()
    {
        foreach (var table in config.Tables)
        {
            var lists = FieldWriter.FieldsOf(table.GetType()).Where(field => field.IsDefined(typeof(PageNameAttribute))
                && (field.IsDefined(typeof(RemoteKeyAttribute)) || table is DailyMissionsData)).ToList();
            // Tables whose rows are replaced in another form have no text of their own.
            if (lists.Count == 0)
                continue;
            foreach (var list in lists)
                GetExportData(list.GetValue(table)!, list.GetCustomAttribute<RemoteKeyAttribute>()?.Label ?? table.GetType().Name, shouldSave: true);
            if (table is BuildingsTableData)
            {
                GetExportBuildingsData(shouldSave: true);
                GetExportBuildingsUpgradeData(shouldSave: true);
            }
            log.Info($"Import {TitleOf(table)} complete, save to json");
        }
    }

    /// <summary>Returns data as a JSON text, which is also written to a file of this name if requested.</summary>
    public string GetExportData(object data, string jsonName, bool shouldSave)
    {
        string text = JsonConvert.SerializeObject(data, Formatting.Indented);
        if (shouldSave)
            Folder.Replace(FileOf(jsonName), Encoding.UTF8.GetBytes(text));
        return text;
    }

    public string GetExportBuildingsData(bool shouldSave) => GetExportData(config.GetBuildingsTableData().ReadBuildings(), PathJsonBuildingsData, shouldSave);

    public string GetExportBuildingsUpgradeData(bool shouldSave)
        => GetExportData(config.GetBuildingsTableData().ReadUpgrades(), PathJsonBuildingsUpgradeData, shouldSave);

    /// <summary>Returns the text that was written under this name; an empty one after an error if there is none.</summary>
    public string LoadTxtFromDataPath(string jsonName)
    {
        if (Folder.Exists(FileOf(jsonName)))
            return Encoding.UTF8.GetString(Folder.Read(FileOf(jsonName)));
        log.Error($"[{nameof(GameConfig)}] LoadTxtFromJsonDataPath error path not found path = {JSON_FOLDER_NAME}/{FileOf(jsonName)}; jsonName = {jsonName}");
        return "";
    }

    /// <summary>Writes one file with the publisher's single settings and all tables that he can replace, a row on each line.</summary>
    public void ExportRemoteFile(string name, object settings)
    {
        var members = JObject.FromObject(settings).Properties().Select(static setting => $"\"{setting.Name}\": {setting.Value}")
            // A price that stands in one place only can't be changed in the wrong one.
            .Concat(config.RemoteKeys.Where(key => !config.Describe(key).IsChange).Select(key => $"\"{key}\": {Write(config.GetRows(key))}"));
        files.Replace(name, Encoding.UTF8.GetBytes($"{{\"game_settings\": {{\n{string.Join(",\n", members)}\n}}}}\n"));
    }

    private static string FileOf(string jsonName) => jsonName + ".txt";

    private static string Write(object rows)
    {
        if (JToken.FromObject(rows) is not JArray { Count: > 0 } list)
            return JsonConvert.SerializeObject(rows);
        var type = rows.GetType().GetGenericArguments()[0];
        return $"[\n  {string.Join(",\n  ", list.Select(row => WithoutDefaults((JObject)row, type).ToString(Formatting.None)))}\n]";
    }

    /// <summary>Removes the values that a new row has anyway, which are most of them.</summary>
    private static JObject WithoutDefaults(JObject row, Type type)
    {
        var plain = JObject.FromObject(Activator.CreateInstance(type)!);
        foreach (var cell in row.Properties().Where(cell => JToken.DeepEquals(cell.Value, plain[cell.Name])).ToList())
            cell.Remove();
        return row;
    }

    /// <summary>Returns the name of a table in the log.</summary>
    private static string TitleOf(DataContainerBase table) => table switch
    {
        BuildingsTableData => "Building data",
        InteractiveObjectsData or RecipesData => table.GetType().Name,
        ItemsData => "ItemsData and ItemsUpgradeData data",
        KeepsData => "Keeps data",
        LootCollectionsData => "ConfigLootCollections data",
        MarketsData => "Market data",
        MissionsData => "MissionData data",
        SkinsData => "ItemsData and SkinsData data",
        _ => $"{table.GetType().Name} data",
    };
}
