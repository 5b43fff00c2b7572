using Keepshore.Content;
using Keepshore.Content.Sounds;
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
using R3;

namespace Keepshore;

/// <summary>One run of the program: the composed game with its window, devices and speakers.</summary>
internal sealed class Session : IDisposable
{
    private const float SecondsUntilSounds = .25f;

    private readonly Lifetime _lifetime = new();
    private readonly QuitSignals _quitSignals;

    private Session(Options options, Clock clock, string folder, IDisposable folderLock)
    {
        // The newest goes first: the save is written while the game ends, so the folder is let go of last.
        folderLock.TiedTo(_lifetime);
        Loop = new GameLoop(clock, options.Seed);
        Loop.Log.Entries.Subscribe(entry =>
        {
            if (options.IsDebug || entry.Kind != LogKind.Info)
                Console.Error.WriteLine(entry.Trace.Length > 0 ? $"{entry.Text}\n{entry.Trace}" : entry.Text);
        }).TiedTo(_lifetime);
        var fonts = new Fonts().TiedTo(_lifetime);
        // The system needs as long for a window as the game for its composition, and neither waits for the other.
        var composition = Task.Run(() => Compose(options, folder));
        var window = new NativeWindow(new WindowOptions("Keepshore", options.Width, options.Height, options.Frames, options.IsScripted, options.Shots, options.IsFast, !options.IsPlain)).TiedTo(_lifetime);
        Application = composition.GetAwaiter().GetResult().TiedTo(_lifetime);
        Window = new GameWindow(Loop, window).TiedTo(_lifetime);
        _quitSignals = new QuitSignals(Window);
        Window.Focus.Subscribe(Application.SetFocus).TiedTo(_lifetime);
        Application.Project.Get<WindowState>().CloseAsked.Subscribe(_ => Window.Close()).TiedTo(_lifetime);
        var devices = new DeviceReader(Loop.Input.Frame, Window).TiedTo(_lifetime);
        // Nobody's hand shall disturb a script.
        if (options.Scenario is null)
            Window.Add(devices);
        Window.Add(new CanvasRenderer(Loop, fonts, Window.Pictures).TiedTo(_lifetime));
        var speakers = new Speakers(Loop.Sounds, Loop.Scene, Window.Focus).TiedTo(_lifetime);
        Window.Add(speakers);
        var arrivals = Application.Project.Get<SignalBus>().GetStream<SignalLevelPrepareComplete>();
        // What building a level leaves behind is cleared away while nobody sees the level, or play would halt for it later.
        arrivals.Subscribe(static _ => GC.Collect()).TiedTo(_lifetime);
        // The sounds take all that a small machine has, so the first pictures go first.
        arrivals.Take(1).Subscribe(_ => Loop.Tweens.RealDelay(SecondsUntilSounds, () => speakers.Make(Application.Project.Get<AssetStore>().LoadAll<SoundClip>(SoundShelf.Clips)))).TiedTo(_lifetime);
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
        if (FolderLock.Take(folder) is not { } folderLock)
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

    private Application Compose(Options options, string folder)
    {
        Loop.Scene.Add(JoystickView.Make(Loop.Input.Joystick), lasting: true);
        var facts = new PlatformFacts(typeof(Options).Assembly.GetName().Version!.ToString(3), EPlatform.Desktop, SystemLanguage.Name);
        return GameStart.Compose(Loop, facts, new DiskFileStore(folder), options.IsDebug);
    }
}
