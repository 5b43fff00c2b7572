/*
 * Checks which log entries become remote messages, what these contain and where they are sent.
 * Most tests log through _log, then call Sent, which ticks the logger and returns what the fake
 * target received. Start creates a new log and logger over the same files and target, so calling
 * it again acts as a second session on the same device. One test uses a complete game instead, and
 * the last one tests LogTarget directly.
 */
using System.Text;
using Keepshore.Engine.Display;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Logging;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Keepshore.Game.Tests.Services;

public sealed class RemoteLoggerTests
{
    /// <summary>
    /// Shared by all loggers of a test, so preferences such as the session number and the device id
    /// outlive a call of Start.
    /// </summary>
    private readonly MemoryFileStore _files = new();
    private readonly Target _target = new();
    private Log _log = new();
    private RemoteLogger _logger;

    public RemoteLoggerTests() => _logger = Start();

    [Fact]
    public void AMessageIsOneJsonObjectWithItsMembersInOrder()
    {
        _logger.AddCustomProperty("scene", () => "home");
        // The first property of a name wins, so this function's "never" must not appear in the
        // message.
        _logger.AddCustomProperty("scene", () => "never");
        // The quotes and the line break must be escaped for the message to parse. The text is
        // longer than 2000 characters, and shortMessage is cut to 1024.
        _log.Error("He said \"no\"\n" + new string('x', 2000));
        string message = Assert.Single(Sent());
        var json = JObject.Parse(message);
        Assert.Equal(
            "level shortMessage stackTrace session source platform os device deviceUid resolution appVersion cpu opengl memorySize gpuMemorySize scene",
            string.Join(' ', json.Properties().Select(static each => each.Name)));
        Assert.Equal(("Error", 1024, "1", "home"),
            ((string)json["level"]!, ((string)json["shortMessage"]!).Length, (string)json["session"]!, (string)json["scene"]!));
        Assert.Equal("1280 x 720", (string)json["resolution"]!);
        Assert.DoesNotContain(Environment.MachineName, message);

        // The second logger finds the preferences of the first one, so the session goes from 1 to
        // 2 while deviceUid stays the same.
        _logger = Start();
        _log.Error("again");
        var next = JObject.Parse(Sent().Last());
        Assert.Equal(("2", json["deviceUid"]), ((string)next["session"]!, next["deviceUid"]));
    }

    /// <summary>
    /// A plain line is sent if the mask includes its level and it has a tag, which is a non-empty
    /// name in brackets. "[]" has no name, and "] ready [" has the brackets in the wrong order.
    /// </summary>
    [Theory]
    [InlineData(ELogLevel.Log, "[Pools] ready", 1)]
    [InlineData(ELogLevel.Log, "ready", 0)]
    [InlineData(ELogLevel.Log, "[] ready", 0)]
    [InlineData(ELogLevel.Log, "] ready [", 0)]
    [InlineData(ELogLevel.Error, "[Pools] ready", 0)]
    [InlineData(ELogLevel.None, "[Pools] ready", 0)]
    public void PlainLinesNeedTheirLevelAndATag(ELogLevel mask, string text, int count)
    {
        _logger.OverrideLogLevelMask(mask);
        _log.Info(text);
        Assert.Equal(count, Sent().Count);
    }

    [Fact]
    public void TheOldestMessagesAreDroppedWhileTheHostIsBusyAndAnExceptionEndsLogging()
    {
        _target.IsBusy = true;
        for (int i = 0; i < 64; i++)
            _log.Error($"{i}");
        // This is the 65th message after "0" to "63". The queue keeps 64, so "0" is dropped and
        // "1" becomes the oldest. The exception itself is still sent, but nothing logged after it.
        _log.Exception("test", new InvalidOperationException("last"));
        _log.Error("too late");
        // Sent ticks the logger, so this shows that a busy target gets nothing even when it is the
        // logger's turn.
        Assert.Empty(Sent());

        _target.IsBusy = false;
        var texts = Sent().Select(static message => (string)JObject.Parse(message)["shortMessage"]!).ToList();
        Assert.Equal((64, "1", "[test] InvalidOperationException: last"), (texts.Count, texts[0], texts[^1]));
    }

    [Fact]
    public void MessagesFromALevelContainItsSceneAndTheMission()
    {
        using var game = new GameFixture();
        game.Arrive();
        game.Loop.Log.Error("lost");
        game.Step();
        // The file has one JSON object per line, and the last line is the newest message. The
        // final line break is trimmed first, or Split would end with an empty text.
        var json = JObject.Parse(Encoding.UTF8.GetString(game.Files.Files[LogTarget.FileName]).TrimEnd().Split('\n')[^1]);
        Assert.Equal(("lost", SceneNames.Home, "1"), ((string)json["shortMessage"]!, (string)json["scene"]!, (string)json["missionLevel"]!));
    }

    /// <summary>
    /// An empty host, one without encryption and one that isn't an address all lead to the file,
    /// where a line break follows each message.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("http://logs.example")]
    [InlineData("nowhere")]
    public void WithoutAnHttpsHostMessagesAreWrittenToAFile(string host)
    {
        using var target = new LogTarget(new RemoteLoggerSettings(host), _files, _log);
        target.Send("{}");
        Assert.Equal("{}\n"u8.ToArray(), _files.Files[LogTarget.FileName]);
    }

    /// <summary>
    /// Replaces _log as well, so callers must store the returned logger in _logger to keep the two
    /// together. Initialize is called by hand because no container does it here.
    /// </summary>
    private RemoteLogger Start()
    {
        _log = new Log();
        var preferences = new Preferences(_files, _log);
        var logger = new RemoteLogger(new RemoteLoggerSettings(), _target, new DeviceFacts(new PlatformFacts("0.1.0"), preferences, new Screen()), preferences,
            _log, new Lifetime());
        logger.Initialize();
        return logger;
    }

    /// <summary>
    /// Messages wait in the logger until a tick hands them to the target. The returned list also
    /// keeps those of earlier calls and earlier loggers, so a test that wants the newest one takes
    /// the last.
    /// </summary>
    private List<string> Sent()
    {
        _logger.Tick();
        return _target.Sent;
    }

    private sealed class Target : ILogTarget
    {
        public List<string> Sent { get; } = [];
        public bool IsBusy { get; set; }

        public void Send(string message) => Sent.Add(message);
    }
}
