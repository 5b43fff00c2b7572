using System.Numerics;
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
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Sounds;
using R3;

namespace Keepshore;

/// <summary>One run of the program: the composed game with its window, devices and speakers.</summary>
internal sealed class Session : IDisposable
{
    private const float SecondsUntilSounds = .25f;

    /// <summary>Who closes the game and starts it again at once meets the end of the earlier run.</summary>
    private static readonly TimeSpan TimeUntilClosed = TimeSpan.FromSeconds(3);

    /// <summary>Steps after which the window shows what there is, also when the way home takes longer.</summary>
    private const int MostFirstSteps = 60;

    /// <summary>More bytes than the way home takes.</summary>
    private const long FirstMemory = 128 << 20;

    private readonly Lifetime _lifetime = new();
    private readonly QuitSignals _quitSignals;

    private Session(Options options, Clock clock, string folder, IDisposable folderLock)
    {
        // The newest goes first: the save is written while the game ends, so the folder is let go of last.
        folderLock.TiedTo(_lifetime);
        // A collection on the way home would only hold it up.
        if (GCSettings.LatencyMode != GCLatencyMode.NoGCRegion)
            GC.TryStartNoGCRegion(FirstMemory);
        // Made first, since faults in streams are told to the latest loop, which has to be the game's.
        var cover = new Cover();
        Tell(cover.Log, options);
        Loop = new GameLoop(clock, options.Seed);
        Tell(Loop.Log, options);
        var fonts = new Fonts().TiedTo(_lifetime);
        // The system needs as long for a window and the driver for its first picture as the game for its way home, and neither waits for the other.
        var start = Task.Run(() => ComeHome(options, folder, fonts));
        var window = new NativeWindow(new WindowOptions("Keepshore", options.Width, options.Height, options.Frames, options.IsScripted, options.Shots, options.IsFast, !options.IsPlain)).TiedTo(_lifetime);
        cover.Draw(window);
        var sound = new SoundDevice().TiedTo(_lifetime);
        Application = start.GetAwaiter().GetResult().TiedTo(_lifetime);
        Window = new GameWindow(Loop, window).TiedTo(_lifetime);
        _quitSignals = new QuitSignals(Window);
        Window.Focus.Subscribe(Application.SetFocus).TiedTo(_lifetime);
        Application.Project.Get<WindowState>().CloseAsked.Subscribe(_ => Window.Close()).TiedTo(_lifetime);
        var devices = new DeviceReader(Loop.Input.Frame, Window).TiedTo(_lifetime);
        // Nobody's hand shall disturb a script.
        if (options.Scenario is null)
        {
            Window.Add(devices);
            new ScreenAwake(Window.Focus).TiedTo(_lifetime);
        }
        Window.Add(new CanvasRenderer(Loop, fonts, Window).TiedTo(_lifetime));
        var speakers = new Speakers(sound, Loop.Sounds, Loop.Scene, Window.Focus).TiedTo(_lifetime);
        Window.Add(speakers);
        // What building a level leaves behind is cleared away while nobody sees the level, or play would halt for it later.
        Application.Project.Get<SignalBus>().GetStream<SignalLevelPrepareComplete>().Subscribe(static _ => GC.Collect()).TiedTo(_lifetime);
        // At the start the first pictures go first, also before the sounds, which take all that a small machine has.
        Loop.Tweens.RealDelay(SecondsUntilSounds, () =>
        {
            GC.Collect();
            var assets = Application.Project.Get<AssetStore>();
            speakers.Make(assets.LoadAll<MusicTrackData>(MusicTrackData.Folder).Select(static track => track.Clip));
            speakers.Make(assets.LoadAll<SoundClip>(SoundShelf.Clips).OrderBy(static clip => clip.Length));
        });
        if (options.IsDebug)
            Window.Add(new DebugKeys(Application, Loop.Input.Frame));
    }

    public GameLoop Loop { get; }

    public Application Application { get; }

    public GameWindow Window { get; }

    /// <summary>None when another copy of the program plays with the same folder; then it has said so.</summary>
    public static Session? Open(Options options, Clock clock)
    {
        string folder = Folders.OpenData(options);
        if (FolderLock.Take(folder, TimeUntilClosed) is not { } folderLock)
        {
            Console.Error.WriteLine($"Keepshore runs already with the folder {folder}");
            if (!options.IsScripted)
                MessageWindow.Show("notice_running");
            return null;
        }
        return new Session(options, clock, folder, folderLock);
    }

    /// <summary>As when the player closes the window.</summary>
    public void Dispose()
    {
        _lifetime.Dispose();
        _quitSignals.Dispose();
    }

    private void Tell(Log log, Options options) => log.Entries.Subscribe(entry =>
    {
        if (options.IsDebug || entry.Kind != LogKind.Info)
            Console.Error.WriteLine(entry.Trace.Length > 0 ? $"{entry.Text}\n{entry.Trace}" : entry.Text);
    }).TiedTo(_lifetime);

    /// <summary>Composes the game and plays until the player stands at home.</summary>
    private Application ComeHome(Options options, string folder, Fonts fonts)
    {
        Loop.Screen.Size = new Vector2(options.Width, options.Height);
        Loop.Canvases.Ruler = fonts;
        Loop.Scene.Add(JoystickView.Make(Loop.Input.Joystick), lasting: true);
        var facts = new PlatformFacts(typeof(Options).Assembly.GetName().Version!.ToString(3), EPlatform.Desktop, SystemLanguage.Name);
        var application = GameStart.Compose(Loop, facts, new DiskFileStore(folder), options.IsDebug);
        bool isHome = false;
        application.Project.Get<SignalBus>().GetStream<SignalLevelPrepareComplete>().Take(1).Subscribe(_ => isHome = true);
        for (int left = MostFirstSteps; left > 0 && !isHome; left--)
            Loop.Step();
        return application;
    }
}
