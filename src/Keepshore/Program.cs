using Keepshore;
using Keepshore.Content;
using Keepshore.Content.Sounds;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Devices;
using Keepshore.Desktop.Sounds;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Input;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Sounds;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Composition;
using Keepshore.Scenarios;
using R3;

if (args is ["--help"])
{
    Console.WriteLine(Options.Help);
    return 0;
}
Options options;
try
{
    options = Options.Parse(args);
}
catch (FormatException e)
{
    Console.Error.WriteLine($"{e.Message}\n\n{Options.Help}");
    return 2;
}

var files = new DiskFileStore(options.Data ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Keepshore"));
using var folderLock = FolderLock.Take(files.Folder);
if (folderLock is null)
{
    Console.Error.WriteLine($"Keepshore runs already with the folder {files.Folder}");
    return 1;
}

var loop = new GameLoop(new Clock(TimeProvider.System), options.Seed);
using var lines = loop.Log.Entries.Subscribe(entry =>
{
    if (options.IsDebug || entry.Kind != LogKind.Info)
        Console.Error.WriteLine(entry.Trace.Length > 0 ? $"{entry.Text}\n{entry.Trace}" : entry.Text);
});
var assets = new AssetStore();
ContentShelf.AddTo(assets);
var facts = new PlatformFacts(typeof(Options).Assembly.GetName().Version!.ToString(3), EPlatform.Desktop, files.Folder, SystemLanguage.Name);
loop.Scene.Add(JoystickView.Make(loop.Input.Joystick), lasting: true);
using var application = GameStart.Compose(loop, assets, facts, files, TableFolder.Shipped, options.IsDebug);
bool isScripted = options.Scenario is not null || options.Frames > 0;
using var window = new GameWindow(loop, new WindowOptions("Keepshore", options.Width, options.Height, options.Frames, isScripted, options.Shots));
using var focus = window.Focus.Subscribe(application.SetFocus);
using var devices = new DeviceReader(loop.Input.Frame, window);
using var canvases = new CanvasRenderer(loop, window.Pictures);
using var speakers = new Speakers(loop.Sounds, loop.Scene, window.Focus, assets.LoadAll<SoundClip>(SoundShelf.Clips));
// Nobody's hand shall disturb a script.
if (options.Scenario is null)
    window.Add(devices);
window.Add(canvases);
window.Add(speakers);
if (options.IsDebug)
    window.Add(new DebugKeys(application, loop.Input.Frame));
if (options.Scenario is { } name && !ScenarioShelf.Play(name, application, loop, window))
    return 1;
if (options.Scenario is null)
    window.Run();
return isScripted && loop.Log.ExceptionCount > 0 ? 1 : 0;
