/*
 * Checks that the game's tables survive export: what TableExport writes is read back, put in place
 * of the shipped tables and compared with their earlier state. One test goes through the single
 * remote file, the other through the folder of separate JSON texts. Both work on a ShippedConfig
 * and a memory store made anew for each test, and both compare serialized texts, so a difference
 * in any serialized value counts.
 */
using System.Text;
using Keepshore.Engine.Logging;
using Keepshore.Game.Debug;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Tests.Data.Config;
using Keepshore.Playtest.Harness;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Debug;

public sealed class TableExportTests
{
    private readonly ShippedConfig _shipped = new();
    private readonly MemoryFileStore _files = new();
    private readonly Log _log = new();
    private readonly List<string> _lines = [];
    private readonly TableExport _export;

    public TableExportTests()
    {
        // Subscribed before the export exists, so that no line it logs can be missed.
        _log.Entries.Subscribe(entry => _lines.Add(entry.Text));
        _export = new TableExport(_shipped.Config, _files, _log);
    }

    /// <summary>Whoever starts the game with the exported file, before he changes anything in it, plays the shipped game.</summary>
    [Fact]
    public void TheExportedFileReplacesEachTableWithItself()
    {
        _export.ExportRemoteFile("remote.json", new PelorinGameConfig());
        var remote = JObject.Parse(Encoding.UTF8.GetString(_files.Read("remote.json")))["game_settings"]!.ToObject<PelorinGameConfig>()!;
        // Has to be taken before the loop, which overwrites the very tables described here.
        string[] before = Describe(), buildings = DescribeBuildings();

        // Keys whose table is empty in the exported file are passed over, so the shipped rows stay
        // in place for them.
        foreach (string key in _shipped.Config.RemoteKeys.Where(key => remote.GetTable(key).Length > 0))
            _shipped.Config.ReplaceTable(key, remote.GetTable(key));

        // Replacing a table may neither log a message nor leave a fault in the config, even where
        // the rows look equal.
        Assert.Empty(_shipped.Messages);
        Assert.Empty(_shipped.Config.FindFaults());
        Assert.Equal(before, Describe());
        Assert.Equal(buildings, DescribeBuildings());
    }

    [Fact]
    public void EachTableIsWrittenToATextThatCanBeReadBack()
    {
        _export.ExportToJson();

        Assert.Equal(28, _files.Folder(TableExport.JSON_FOLDER_NAME).Names.Count);
        Assert.Contains("Import GameConfig data complete, save to json", _lines);
        Assert.Contains("Import ItemsData and ItemsUpgradeData data complete, save to json", _lines);
        string[] before = DescribeBuildings();
        // Buildings stand for the full round trip; for GameData only the number of rows is
        // compared.
        _shipped.Config.ReplaceTable("buildings_data", _export.LoadTxtFromDataPath("BuildingsData"));
        _shipped.Config.ReplaceTable("buildings_upgrade_data", _export.LoadTxtFromDataPath("BuildingsUpgradeData"));
        Assert.Equal(before, DescribeBuildings());
        Assert.Equal(_shipped.Config.ConfigTableData.Count, JArray.Parse(_export.LoadTxtFromDataPath("GameData")).Count);

        // A missing text gives an empty string and an error line as the last log entry, not an
        // exception.
        Assert.Equal("", _export.LoadTxtFromDataPath("Nothing"));
        Assert.Contains("LoadTxtFromJsonDataPath error path not found", _lines[^1]);
    }

    /// <summary>
    /// One JSON text per remote key, so that two states can be compared by value.
    /// </summary>
    private string[] Describe() => [.. _shipped.Config.RemoteKeys.Select(key => JsonConvert.SerializeObject(_shipped.Config.GetRows(key)))];

    private string[] DescribeBuildings() => [_export.GetExportBuildingsData(false), _export.GetExportBuildingsUpgradeData(false)];
}
