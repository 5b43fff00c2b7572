using System.Text;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Debug;
using Keepshore.Game.Debug.Panels;
using Keepshore.Game.Debug.Saves;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;
using Keepshore.Playtest.Scenarios.Shell;
using Newtonsoft.Json.Linq;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Debug;

public sealed class SaveCopyTests : IDisposable
{
    private readonly GameFixture _game = new(isDebug: true);

    public SaveCopyTests()
    {
        _game.Arrive();
        Open();
    }

    private UiDebugSavesView Panel => _game.Get<UiDebugConsoleView>().Object.Find<UiDebugSavesView>(alsoInactive: true)!;
    private IFileStore Folder => _game.Files.Folder(SaveFolder.FolderName);
    private IEnumerable<string> Listed => Panel.importView.collectionDebugSaveItems.GetItems().Select(static item => item.caption.Text);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ACopyRestoresItsGameAndTheCurrentSaveIsKept()
    {
        _game.Save.MissionIndex = 1;
        Export("first steps");
        Assert.Equal(["0_1_0 Lvl1 Mission1 first steps.json"], Folder.Names);
        CloseNotice();

        _game.Save.MissionIndex = 7;
        Import("0_1_0 Lvl1 Mission1 first steps");
        _game.Arrive();
        Assert.Equal(1, _game.Save.MissionIndex);

        Open();
        _game.Press(Panel.buttonImport);
        Assert.Equal("0_1_0 Lvl1 Mission1 first steps", Listed.First());
        _game.Press(Listed.Last());
        _game.Arrive();
        Assert.Equal(7, _game.Save.MissionIndex);
    }

    [Fact]
    public void ANewGameKeepsTheOldSave()
    {
        _game.Save.MissionIndex = 7;
        _game.Get<UiDebugConsoleView>().Object.Find<UiDebugResourcesView>(alsoInactive: true)!.buttonResetProfile.Click();
        _game.Arrive();
        Assert.Equal(0, _game.Save.MissionIndex);
        Open();
        _game.Press(Panel.buttonImport);
        _game.Press(Listed.Single());
        _game.Arrive();
        Assert.Equal(7, _game.Save.MissionIndex);
    }

    [Fact]
    public void OnlyTheLatestReplacedSavesAreKept()
    {
        // The tester named this copy. The game names the others when it replaces a save.
        const string Own = "0_1_0 Lvl1 Mission1 before battle";
        // The levels fall from day to day, so that the names sort differently from the dates.
        foreach (string name in (string[])[Own, .. Enumerable.Range(1, 6).Select(static day => $"0_1_0 Lvl{9 - day} before 2025-01-0{day} 10-00-00")])
            Folder.Write(name + ".json", Encoding.UTF8.GetBytes(MakeCopy(_game.Save.ToJson())));
        Import(Own);
        _game.Arrive();
        Assert.Equal(6, Folder.Names.Count);
        Assert.Contains(Own + ".json", Folder.Names);
        Assert.DoesNotContain(Folder.Names, static name => name.Contains("2025-01-01") || name.Contains("2025-01-02"));
    }

    [Fact]
    public void AnInvalidCopyChangesNothing()
    {
        string valid = new GameDataVo { ApplicationVersion = "0.1.0", PlayerLevel = 3 }.ToJson();
        var bad = new Dictionary<string, string>
        {
            ["foreign"] = """{"score":12}""",
            ["picture"] = "\u0089PNG",
            ["empty"] = "",
            ["truncated"] = MakeCopy(valid)[..^40],
            ["truncated inside"] = MakeCopy(valid[..^40]),
            ["foreign inside"] = MakeCopy("""{"ApplicationVersion":"0.1.0"}"""),
            ["without version"] = MakeCopy(new GameDataVo().ToJson()),
            ["newer"] = MakeCopy(valid.Replace("0.1.0", "0.1.1")),
        };
        foreach (var (name, text) in bad)
            Folder.Write(name + ".json", Encoding.UTF8.GetBytes(text));
        foreach (string name in bad.Keys)
        {
            Import(name);
            Assert.StartsWith("<color=#ff0000ff>Ups", Assert.Single(_game.Notices));
            CloseNotice();
            _game.Wait(1);
        }
        Assert.Null(_game.Get<IGameDataLoadController>().NextGameData);
        Assert.Equal(bad.Count, Folder.Names.Count);
    }

    [Fact]
    public void InvalidNamesAreRefused()
    {
        foreach (string name in (string[])["", "x", "../../gamedata", @"a\b", "/tmp/x", "what?", "C:x", "a\nb", new('x', 120)])
            Export(name);
        Assert.Empty(Folder.Names);
        Assert.Empty(_game.Notices);
    }

    [Fact]
    public void CopiesAreFoundByTheInformationInTheirNames()
    {
        string[] inOrder = ["1_2_34 Lvl5", "v1.2.4 lv 12 mission 9", "0_9_0 Lvl5 Mission3 Oak", "0_9_0 Lvl5 Mission20", "0_9_0 LVL7 Mission1 oak",
            "oak without a number"];
        foreach (string name in inOrder.Reverse())
            Folder.Write(name + ".json", []);
        _game.Press(Panel.buttonImport);
        var view = Panel.importView;
        Assert.Equal(inOrder, Listed);
        Assert.Equal(["Version", "1.2.34", "1.2.4", "0.9.0"], view.versionDropdown.Options);

        Choose(view.versionDropdown, "0.9.0");
        Assert.Equal(["Level", "5", "7"], view.levelDropdown.Options);
        Choose(view.levelDropdown, "5");
        Assert.Equal(inOrder[2..4], Listed);
        view.textFilterInput.Text = "OAK";
        _game.Wait(.4f);
        Assert.Equal(2, Listed.Count());
        _game.Wait(.2f);
        Assert.Equal(inOrder[2..3], Listed);
        _game.Press(view.clearFilterBtn);
        _game.Wait(.1f);
        Assert.Equal([inOrder[2], inOrder[4], inOrder[5]], Listed);
    }

    [Fact]
    public void AScriptContinuesOneCopyOfEachLevelFromTenOn()
    {
        foreach (int level in (int[])[12, 5, 10])
        {
            _game.Save.MissionIndex = level;
            Folder.Write($"Lvl{level}.json", Encoding.UTF8.GetBytes(MakeCopy(_game.Save.ToJson())));
        }
        var lines = new List<string>();
        _game.Loop.Log.Entries.Where(static entry => entry.Text.StartsWith("[LoadSavesTest]", StringComparison.Ordinal))
            .Subscribe(entry => lines.Add(entry.Text[16..]));
        LoadSavesTest.Test(_game.Player, _game.Get<Levels>());
        Assert.Equal(["LOAD: Lvl10", "SKIP: Save with level 11 not found", "LOAD: Lvl12", "SKIP: Save with level 13 not found"], lines.Take(4));
        Assert.Equal(12, _game.Save.MissionIndex);
        Assert.Equal(["Lvl12", "Lvl10"], Listed.Take(2));
        Assert.Equal(0, _game.Get<SavesHistory>().TimeOf("Lvl5"));
    }

    private static string MakeCopy(string save) => new JObject { ["Id"] = "x", ["Data"] = save }.ToString();

    private void Open()
    {
        _game.StepUntil(() => !_game.Get<UiLoadingClouds>().Object.IsActive, "a clear view");
        _game.Press(Key.Backquote);
        _game.Press(_game.Get<UiDebugConsoleView>().toggleGroup.FindAll<ToggleState>().Find(static tab => tab.View is UiDebugSavesView)!.Toggle);
    }

    private void Export(string name)
    {
        _game.Press(Panel.buttonExport);
        Panel.exportView.inputField.Text = name;
        _game.Press(Panel.exportView.buttonExport);
    }

    private void Import(string name)
    {
        _game.Press(Panel.buttonImport);
        _game.Press(name);
    }

    private void CloseNotice()
    {
        _game.Press(_game.Loop.Scene.Find<UiNotificationOk>()!.buttonOk);
        Assert.Empty(_game.Notices);
    }

    private void Choose(Dropdown dropdown, string option)
    {
        dropdown.Value = dropdown.Options.ToList().IndexOf(option);
        _game.Wait(.1f);
    }
}
