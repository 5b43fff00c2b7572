/*
 * Drives the save panel of the debug console through its buttons and checks that copies of a saved
 * game can be written, listed, filtered and loaded again. Copies go to a folder of the fixture's
 * files or, once GameConfig holds an address, to the small HTTP server nested at the end of the
 * class. The constructor leaves the panel open, so a test can begin with Export or Import, and
 * after an import it calls Arrive again before it reads the save. Requests take real time while
 * the game moves on by steps, so the tests with a server wait through WaitFor and WaitForNotice.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Debug;
using Keepshore.Game.Debug.Saves;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Scenarios.Shell;
using Newtonsoft.Json.Linq;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Debug;

public sealed class SaveCopyTests : IDisposable
{
    /// <summary>
    /// The name the panel builds for a copy: the version with underscores for dots, level, mission
    /// index, then the typed text. It holds only while the fixture runs as 0.1.0 and the test has
    /// set MissionIndex to 1.
    /// </summary>
    private const string Copy = "0_1_0 Lvl1 Mission1 first steps";

    private readonly GameFixture _game = new(version: "0.1.0", isDebug: true);

    public SaveCopyTests()
    {
        _game.Arrive();
        Open();
    }

    /// <summary>
    /// Looked up anew at each use, because loading a copy replaces the scene and its panel. Hidden
    /// panels are included, since the view may be inactive when it is asked for.
    /// </summary>
    private UiDebugSavesView Panel => _game.Get<UiDebugConsoleView>().Object.Find<UiDebugSavesView>(alsoInactive: true)!;
    private IFileStore Folder => _game.Files.Folder(SaveFolder.FolderName);
    /// <summary>
    /// Evaluated lazily, so each enumeration reads the items shown at that moment; this is what
    /// lets WaitFor poll it.
    /// </summary>
    private IEnumerable<string> Listed => Panel.importView.collectionDebugSaveItems.GetItems().Select(static item => item.caption.Text);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ACopyRestoresItsGame()
    {
        _game.Save.MissionIndex = 1;
        Export("first steps");
        Assert.Equal([Copy + ".json"], Folder.Names);
        CloseNotice();
        // A value other than the exported one, so that the 1 read at the end can only come from
        // the copy.
        _game.Save.MissionIndex = 7;
        Import(Copy);
        _game.Arrive();
        Assert.Equal(1, _game.Save.MissionIndex);
    }

    /// <summary>
    /// The same round trip as through the folder, but with an address set. The folder must stay
    /// empty, which shows that the address replaces it as the destination.
    /// </summary>
    [Fact]
    public void CopiesAreSharedOverHttp()
    {
        using var server = new Server();
        _game.Get<GameConfig>().debugSaveStoreUrl = server.Address;
        _game.Save.MissionIndex = 1;
        Export("first steps");
        // The request is still under way here, and the button stays disabled so that a second
        // press can't send the copy twice.
        Assert.False(Panel.exportView.buttonExport.IsInteractable);
        WaitForNotice("successful");
        // The text replaced by "x" is the full name, so the Id matches only if it is exactly that
        // name, with nothing before or after it.
        Assert.Equal("x", JObject.Parse(server.Copies[Copy].Replace(Copy, "x"))["Id"]);
        Assert.Empty(Folder.Names);

        _game.Save.MissionIndex = 7;
        // Held in a variable because the wait below asks whether this very panel is gone; the
        // property would search for the current one.
        var panel = Panel;
        _game.Press(panel.buttonImport);
        WaitFor(() => Listed.Any());
        _game.Press(Listed.Single());
        WaitFor(() => panel.IsGone);
        _game.Arrive();
        Assert.Equal(1, _game.Save.MissionIndex);
    }

    /// <summary>The tester reads why, and his own game goes on.</summary>
    [Fact]
    public void AServerThatFailsChangesNothing()
    {
        using var server = new Server();
        var config = _game.Get<GameConfig>();
        config.debugSaveStoreUrl = server.Address;
        string save = MakeCopy(_game.Save.ToJson());
        server.Copies["good"] = save;
        // Pairs each fault with a part of the notice it must cause. An empty string is contained
        // in any text, so for Half and Cut only the appearance of a single notice counts.
        foreach (var (fault, message) in ((Fault, string)[])[(Fault.Status, "StatusCode:\n503"), (Fault.Text, "Unexpected"), (Fault.Half, ""),
            (Fault.Cut, ""), (Fault.Silence, "did not answer within 0.3 seconds")])
        {
            // The list has to arrive intact before the fault is switched on, so that it is the
            // request for the copy that fails and not the one for the list.
            server.Fault = null;
            _game.Press(Panel.buttonImport);
            WaitFor(() => Listed.Any());
            server.Fault = fault;
            if (fault is Fault.Silence)
                _game.Get<SharedSaveStore>().Timeout = TimeSpan.FromSeconds(.3);
            _game.Press("good");
            Assert.False(Panel.importView.collectionDebugSaveItems.GetItems().Single().button.IsInteractable);
            WaitForNotice(message);
            // No game is waiting to be loaded, so the running one continues.
            Assert.Null(_game.Get<IGameDataLoadController>().NextGameData);
        }
        // The server is still silent and the timeout still 0.3 seconds from the last round, so now
        // the list itself fails. The longer timeout set next keeps the remaining cases from ending
        // in the same message.
        _game.Press(Panel.buttonImport);
        WaitForNotice("did not answer");
        _game.Get<SharedSaveStore>().Timeout = TimeSpan.FromSeconds(20);
        server.Fault = Fault.Text;
        _game.Press(Panel.buttonImport);
        WaitForNotice("no list of copies");
        Assert.Empty(Listed);
        Export("unknown");
        WaitForNotice("web page");
        server.Fault = Fault.Status;
        Export("refused");
        WaitForNotice("StatusCode:\n503");
        config.debugSaveStoreUrl = "file:///tmp";
        Export("elsewhere");
        WaitForNotice("no web address");
        // The server stores a PUT only while no fault is set, and the last address isn't a web
        // address, so none of the three exports may have added a name.
        Assert.Equal(["good"], server.Copies.Keys);
    }

    /// <summary>
    /// Puts eight unusable files into the folder and imports them one after the other. Each must
    /// give one red notice, leave no game to load and stay in the folder.
    /// </summary>
    [Fact]
    public void AnInvalidCopyChangesNothing()
    {
        string valid = new GameDataVo { ApplicationVersion = "0.1.0", PlayerLevel = 3 }.ToJson();
        // The damage sits at different depths: "truncated" breaks the outer JSON, while "truncated
        // inside" keeps it whole and breaks only the save in Data. "newer" is a complete save
        // whose version, 0.1.1, is above the running 0.1.0.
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

    /// <summary>
    /// A refused name leaves neither a file nor a notice. The cases include path separators, a
    /// drive prefix, a line break, a single letter and a name of 120 characters.
    /// </summary>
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
        // The expected order: versions descending by number, so 1.2.34 comes before 1.2.4, then
        // level and mission ascending, so Mission3 comes before Mission20, and names without
        // numbers last.
        string[] inOrder = ["1_2_34 Lvl5", "v1.2.4 lv 12 mission 9", "0_9_0 Lvl5 Mission3 Oak", "0_9_0 Lvl5 Mission20", "0_9_0 LVL7 Mission1 oak",
            "oak without a number"];
        // Written in reverse, so that the order of writing can't pass for sorting. The files are
        // empty, which shows that the list relies on names alone.
        foreach (string name in inOrder.Reverse())
            Folder.Write(name + ".json", []);
        _game.Press(Panel.buttonImport);
        var view = Panel.importView;
        Assert.Equal(inOrder, Listed);
        Assert.Equal(["Version", "1.2.34", "1.2.4", "0.9.0"], view.versionDropdown.Options);

        Choose(view.versionDropdown, "0.9.0");
        Assert.Equal(["Level", "5", "7"], view.levelDropdown.Options);
        Choose(view.levelDropdown, "5");
        // Only the third and fourth names remain. The first is also of level 5, but of another
        // version, so both filters apply together.
        Assert.Equal(inOrder[2..4], Listed);
        view.textFilterInput.Text = "OAK";
        // The text filter takes effect after a pause in typing: at 0.4 seconds both names are
        // still listed, at 0.6 only the one with "Oak", found regardless of case.
        _game.Wait(.4f);
        Assert.Equal(2, Listed.Count());
        _game.Wait(.2f);
        Assert.Equal(inOrder[2..3], Listed);
        _game.Press(view.clearFilterBtn);
        _game.Wait(.1f);
        // The button resets version and level but keeps the typed text, so the names containing
        // "oak" remain, now from all versions and levels.
        Assert.Equal([inOrder[2], inOrder[4], inOrder[5]], Listed);
    }

    /// <summary>
    /// Runs the script over copies of levels 5, 10 and 13. It starts at ten, so 5 is never loaded,
    /// reports 11 and 12 as skipped, and ends after finding nothing for 14.
    /// </summary>
    [Fact]
    public void AScriptContinuesOneCopyOfEachLevelFromTenOn()
    {
        foreach (int level in (int[])[13, 5, 10])
        {
            // The level doubles as mission index, so the save itself tells which copy was loaded
            // last.
            _game.Save.MissionIndex = level;
            Folder.Write($"Lvl{level}.json", Encoding.UTF8.GetBytes(MakeCopy(_game.Save.ToJson())));
        }
        var (lines, times) = (new List<string>(), new List<double>());
        _game.Loop.Log.Entries.Where(static entry => entry.Text.StartsWith("[LoadSavesTest]", StringComparison.Ordinal)).Subscribe(entry =>
        {
            // Cuts off the 15 characters of the tag and the space after it.
            lines.Add(entry.Text[16..]);
            times.Add(_game.Loop.Clock.Time);
        });
        LoadSavesTest.Test(_game.Player, _game.Get<LevelSwitch>());
        Assert.Equal(["LOAD: 0.0.0 Lvl10 Mission0 - Lvl10", "SKIP: Save with level 11 not found", "SKIP: Save with level 12 not found",
            "LOAD: 0.0.0 Lvl13 Mission0 - Lvl13", "SKIP: Save with level 14 not found"], lines);
        // Each level gets a second, in which a late list may still arrive.
        Assert.Equal(1, times[2] - times[1], .1);
        Assert.Equal(13, _game.Save.MissionIndex);
        // Copies loaded most recently come first in the list, while one never loaded has the time
        // 0.
        Assert.Equal(["Lvl13", "Lvl10"], Listed.Take(2));
        Assert.Equal(0, _game.Get<SavesHistory>().TimeOf("Lvl5"));
    }

    [Fact]
    public void AScriptWithoutCopiesFails()
        => Assert.Contains("stages", Assert.Throws<ScriptException>(() => LoadSavesTest.Test(_game.Player, _game.Get<LevelSwitch>())).Message);

    /// <summary>
    /// Wraps a save as a copy. Data holds the save as a string, JSON within JSON, so the two layers
    /// can be damaged separately.
    /// </summary>
    private static string MakeCopy(string save) => new JObject { ["Id"] = "x", ["Data"] = save }.ToString();

    /// <summary>
    /// Waits until the loading clouds are gone before pressing the key that opens the console, then
    /// selects the tab whose view is the save panel.
    /// </summary>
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

    /// <summary>
    /// Presses the item right after opening the list, which suits the folder. With a server the
    /// list arrives later, so those tests wait for it themselves.
    /// </summary>
    private void Import(string name)
    {
        _game.Press(Panel.buttonImport);
        _game.Press(name);
    }

    /// <summary>Steps the game until the server has answered, which takes real time.</summary>
    private void WaitFor(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // The answer reaches the panel only if the game goes on, so each poll must step it once.
        _game.Step();
        return condition();
    }, TimeSpan.FromSeconds(20)));

    /// <summary>
    /// Expects exactly one notice with this text and closes it, so that the next call can't be
    /// satisfied by an old one.
    /// </summary>
    private void WaitForNotice(string text)
    {
        WaitFor(() => _game.Notices.Any());
        Assert.Contains(text, Assert.Single(_game.Notices));
        CloseNotice();
        _game.Wait(1);
    }

    private void CloseNotice()
    {
        _game.Press(_game.Loop.Scene.Find<UiNotificationOk>()!.buttonOk);
        Assert.Empty(_game.Notices);
    }

    /// <summary>
    /// Waits briefly after the choice because the list is filtered in a later step.
    /// </summary>
    private void Choose(Dropdown dropdown, string option)
    {
        dropdown.Value = dropdown.Options.ToList().IndexOf(option);
        _game.Wait(.1f);
    }

    /// <summary>What the server does instead of answering.</summary>
    private enum Fault { Status, Text, Half, Cut, Silence }

    /// <summary>A small database of JSON texts on this machine.</summary>
    private sealed class Server : LocalServer
    {
        public ConcurrentDictionary<string, string> Copies { get; } = [];
        /// <summary>
        /// Null means a normal answer. The property hides the enum of the same name, so the code
        /// below has to write SaveCopyTests.Fault.
        /// </summary>
        public Fault? Fault { get; set; }

        protected override async Task Answer(HttpListenerRequest request, HttpListenerResponse response)
        {
            // "/DebugSaves/good.json" gives "good", and "/DebugSaves/.json" gives an empty name,
            // which asks for the list. Unescaping restores the spaces in names.
            string name = Uri.UnescapeDataString(request.Url!.AbsolutePath)["/DebugSaves/".Length..^".json".Length];
            // Returns without closing the response, so the client waits until its own timeout
            // ends.
            if (Fault is SaveCopyTests.Fault.Silence)
                return;
            if (Fault is SaveCopyTests.Fault.Status)
                response.StatusCode = 503;
            else if (request.HttpMethod == "PUT" && Fault is null)
                Copies[name] = await new StreamReader(request.InputStream).ReadToEndAsync();
            // An unknown name is answered with the JSON text "null", and the list is an object
            // with the names as keys.
            string text = Fault is SaveCopyTests.Fault.Text ? "<html>Welcome</html>"
                : name.Length > 0 ? Copies.GetValueOrDefault(name, "null")
                : JObject.FromObject(Copies.ToDictionary(copy => copy.Key, _ => true)).ToString();
            byte[] answer = Encoding.UTF8.GetBytes(text);
            response.ContentLength64 = answer.Length;
            // Half announces the shortened length, so the response is complete as HTTP but its
            // JSON is cut off. Cut announces the full length, sends half and then drops the
            // connection.
            if (Fault is SaveCopyTests.Fault.Half)
                response.ContentLength64 = answer.Length / 2;
            int length = Fault is null or SaveCopyTests.Fault.Text or SaveCopyTests.Fault.Status ? answer.Length : answer.Length / 2;
            await response.OutputStream.WriteAsync(answer.AsMemory(0, length));
            if (Fault is SaveCopyTests.Fault.Cut)
                response.Abort();
            else
                response.Close();
        }
    }
}
