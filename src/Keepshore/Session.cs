using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Runtime;
using Keepshore.Content;
using Keepshore.Content.Sounds;
using Keepshore.Desktop.Awake;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Devices;
using Keepshore.Desktop.Sounds;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Input;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Sounds;
using Keepshore.Engine.Storage;
using Keepshore.Engine.Timing;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using R3;

namespace Keepshore;

/// <summary>One run of the program: the composed game with its window, input devices and speakers.</summary>
internal sealed class Session : IPlayedSession
{
    /// <summary>Time after which the first frames are over, in seconds. Computing the sounds earlier would slow down the drawing on a small machine.</summary>
    private const float FirstFramesTime = .25f;

    /// <summary>Time to wait for an earlier run to end: a player may close the game and start it again at once.</summary>
    private static readonly TimeSpan EarlierRunTimeout = TimeSpan.FromSeconds(3);

    /// <summary>Maximum number of steps before the window shows the game, even if the home level hasn't started yet.</summary>
    private const int MaxFirstSteps = 60;

    /// <summary>Memory to reserve for the start, in bytes. More than the start needs, so that the collector doesn't run.</summary>
    private const long StartMemory = 128 << 20;

    /// <summary>Number of characters that are enough to tell one commit from another.</summary>
    private const int BuildLength = 8;

    private readonly Lifetime _lifetime;
    private readonly QuitSignals _quitSignals;

    private Session(GameLoop loop, Application application, GameWindow window, Lifetime lifetime)
    {
        (Loop, Application, Window, _lifetime) = (loop, application, window, lifetime);
        _quitSignals = new QuitSignals(window);
    }

    public GameLoop Loop { get; }
    public Application Application { get; }
    public GameWindow Window { get; }

    int IPlayedSession.TextureCount => TextureCount.Now;

    /// <summary>Starts the program. Returns null after a message when another copy of it uses the same folder, or when the game cannot start.</summary>
    public static Session? Open(Options options, Clock clock)
    {
        string folder = Folders.OpenData(options);
        if (FolderLock.Take(folder, EarlierRunTimeout) is not { } folderLock)
        {
            string reason = $"Keepshore is already running with the folder {folder}";
            Console.Error.WriteLine(reason);
            ShowMessage("notice_running", reason);
            return null;
        }
        // The lifetime ends its members in reverse order. The save is written while the game ends, so the folder has to be unlocked last.
        var lifetime = new Lifetime();
        folderLock.TiedTo(lifetime);
        try
        {
            return Start(options, clock, folder, lifetime);
        }
        catch (Exception e)
        {
            // Closes the window and unlocks the folder.
            lifetime.Dispose();
            // Such a message names the file, the place and what is wrong there, so the calls would only hide it.
            bool isWrongFile = e is InvalidDataException;
            if (options.IsScripted && !isWrongFile)
                throw;
            Console.Error.WriteLine($"Keepshore cannot start: {(isWrongFile ? e.Message : e)}");
            if (isWrongFile && options.IsDebug)
                ShowMessage("", e.Message);
            else
                ShowMessage("notice_no_start", "Keepshore cannot start. Please install it again; your save is kept.");
            return null;
        }

        void ShowMessage(string key, string english)
        {
            if (!options.IsScripted)
                MessageWindow.Show(key, english, folder);
        }
    }

    /// <summary>Ends the game as if the player had closed the window.</summary>
    public void Dispose()
    {
        _lifetime.Dispose();
        _quitSignals.Dispose();
    }

    bool IPlayedSession.DrawFrame()
    {
        if (!Window.IsClosed)
            Window.DrawFrame();
        return !Window.IsClosed;
    }

    void IPlayedSession.TakePicture(string name) => Window.Shots.Take(name);

    /// <summary>Opens the window while the game starts on other threads, then connects them.</summary>
    private static Session Start(Options options, Clock clock, string folder, Lifetime lifetime)
    {
        ReserveMemory();
        // Opening the window and drawing its first frame take as long as the start of the game, so both run at the same time.
        var content = new PreparedContent();
        var loops = Task.Run(() => MakeLoops(options, clock));
        // Has a thread of its own, because it would wait for the few threads of the pool.
        var start = Task.Factory.StartNew(() =>
        {
            var (_, game, _) = loops.GetAwaiter().GetResult();
            return (StartGame(game, content, options, folder), CultureInfo.CurrentUICulture);
        }, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        var native = new NativeWindow(new WindowOptions("Keepshore", options.Width, options.Height, options.Frames, options.IsScripted, options.Shots,
            options.IsFast, !options.IsPlain, Folders.Icon, FitsScreen: !options.HasSize && !options.IsScripted)).TiedTo(lifetime);
        var (firstPicture, loop, fonts) = loops.GetAwaiter().GetResult();
        fonts.TiedTo(lifetime);
        var picture = firstPicture.Draw(native).TiedTo(lifetime);
        var sound = new SoundDevice().TiedTo(lifetime);
        // The game goes on in this thread, in the player's language.
        (var application, CultureInfo.CurrentUICulture) = start.GetAwaiter().GetResult();
        application.TiedTo(lifetime);
        var session = new Session(loop, application, new GameWindow(loop, native, fonts).TiedTo(lifetime), lifetime);
        session.ConnectWindow();
        session.ConnectDevices(options);
        loop.Tweens.RealDelay(FirstFramesTime, ReleaseMemory);
        session.ConnectSound(sound);
        session.FadeOut(picture, options);
        return session;
    }

    /// <summary>Keeps the garbage collector from delaying the start, until <see cref="ReleaseMemory"/>.</summary>
    private static void ReserveMemory()
    {
        if (GCSettings.LatencyMode != GCLatencyMode.NoGCRegion)
            GC.TryStartNoGCRegion(StartMemory);
    }

    /// <summary>Lets the garbage collector run again: a collection by request ends the time without it.</summary>
    private static void ReleaseMemory() => GC.Collect();

    /// <summary>Makes what the loading screen and the game need before the window is open.</summary>
    private static (FirstPicture Picture, GameLoop Game, Fonts Fonts) MakeLoops(Options options, Clock clock)
    {
        var firstPicture = new FirstPicture(new Vector2(options.Width, options.Height));
        PrintLog(firstPicture.Log, options);
        var fonts = new Fonts();
        var game = new GameLoop(clock, options.Seed, fonts);
        fonts.Log = game.Log;
        PrintLog(game.Log, options);
        return (firstPicture, game, fonts);
    }

    private static void PrintLog(Log log, Options options)
    {
        log.IsVerbose = options.IsDebug;
        log.Entries.Where(log.Prints).Subscribe(static entry => Console.Error.WriteLine(entry.Trace.Length > 0 ? $"{entry.Text}\n{entry.Trace}" : entry.Text));
    }

    /// <summary>Returns what the game has to know, with the number of the release, and the commit from which it was built, which the compiler adds.</summary>
    private static PlatformFacts GetFacts(Options options, string folder)
    {
        var program = typeof(Options).Assembly;
        string build = program.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+').ElementAtOrDefault(1) ?? "";
        return new PlatformFacts(Folders.Version, EPlatform.Desktop, SystemLanguage.Name, build[..Math.Min(build.Length, BuildLength)],
            folder)
        {
            Experiment = new Experiment { Remote = options.Remote is { } remote ? File.ReadAllText(remote) : null, Settings = options.Settings },
        };
    }

    private void ConnectWindow()
    {
        Loop.Log.Info($"[{nameof(Session)}] Graphics: {Loop.Screen.Graphics}");
        Window.Focus.Subscribe(Application.SetFocus).TiedTo(_lifetime);
        Application.Project.Get<WindowState>().CloseRequested.Subscribe(_ => Window.Close()).TiedTo(_lifetime);
        // Collects the garbage of building a level while nothing moves yet. Otherwise the game would stop for it later.
        Application.Project.Get<SignalBus>().GetStream<SignalLevelStart>().Subscribe(static _ => GC.Collect()).TiedTo(_lifetime);
    }

    private void ConnectDevices(Options options)
    {
        var devices = new DeviceReader(Loop.Input.Frame, Window.Focus).TiedTo(_lifetime);
        // Input of a person must not disturb a script, and a script needs no lit screen.
        if (options.Scenario is null)
        {
            Window.Add(devices);
            new ScreenAwake(Window.Focus).TiedTo(_lifetime);
        }
    }

    private void ConnectSound(SoundDevice device)
    {
        var speakers = new Speakers(device, Loop.Sounds, Loop.Scene, Window.Focus).TiedTo(_lifetime);
        Window.Add(speakers);
        Loop.Tweens.RealDelay(FirstFramesTime, () => ComputeSounds(speakers));
    }

    /// <summary>Lets the picture of the loading screen disappear. Scripts take pictures of the first frames, so there it is gone at once.</summary>
    private void FadeOut(StillScreen picture, Options options)
    {
        if (options.IsScripted)
            picture.Dispose();
        else
            Window.Add(new UiLoadingFast(picture));
    }

    /// <summary>Computes the sounds in the background, those that are needed first at the beginning.</summary>
    private void ComputeSounds(Speakers speakers)
    {
        var assets = Application.Project.Get<AssetStore>();
        speakers.ComputeClips(assets.LoadAll<MusicTrackData>(MusicTrackData.Folder).Select(static track => track.Clip));
        speakers.ComputeClips(assets.LoadAll<SoundClip>(SoundAssets.ClipFolder).OrderBy(static clip => clip.Length));
    }

    /// <summary>Composes the game and runs it until the home level shows its first view or <see cref="MaxFirstSteps"/> are over.</summary>
    private static Application StartGame(GameLoop loop, PreparedContent content, Options options, string folder)
    {
        Task.Run(static () => new GameDataConverter().Prepare());
        loop.Screen.Size = new Vector2(options.Width, options.Height);
        loop.Scene.Add(JoystickView.Make(loop.Input.Joystick), lasting: true);
        var application = GameStart.Compose(loop, content, GetFacts(options, folder), new DiskFileStore(folder), options.IsDebug, change: null,
            options.Level is { } level ? [new ChosenLevel(level)] : []);
        bool isHome = false;
        application.Project.Get<SignalBus>().GetStream<SignalLevelStart>().Take(1).Subscribe(_ => isHome = true);
        for (int left = MaxFirstSteps; left > 0 && !isHome; left--)
            loop.Step();
        // Otherwise the first frame would have to wait for the layout of all windows.
        loop.Canvases.Paint();
        return application;
    }
}
