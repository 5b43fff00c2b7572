using Keepshore;
using Keepshore.Content.Levels;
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
using Keepshore.Engine.Sounds;
using R3;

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

var loop = new GameLoop(new Clock(TimeProvider.System), options.Seed);
using var lines = loop.Log.Entries.Subscribe(static entry =>
{
    if (entry.Kind != LogKind.Info)
        Console.Error.WriteLine(entry.Trace.Length > 0 ? $"{entry.Text}\n{entry.Trace}" : entry.Text);
});
var assets = new AssetStore();
LevelShelf.AddTo(assets);
SoundShelf.AddTo(assets);
loop.Scene.Add(JoystickView.Make(loop.Input.Joystick), lasting: true);
using var application = new Application(loop, assets);
application.Services.Get<Levels>().Load(nameof(HomeIsland));
bool isScripted = options.Scenario is not null || options.Frames > 0;
using var window = new GameWindow(loop, new WindowOptions("Keepshore", options.Width, options.Height, options.Frames, isScripted, options.Shots));
using var focus = window.Focus.Subscribe(application.SetFocus);
using var devices = new DeviceReader(loop.Input.Frame, window.Focus);
using var canvases = new CanvasRenderer(loop, window.Pictures);
using var speakers = new Speakers(loop.Sounds, loop.Scene, window.Focus, assets.LoadAll<SoundClip>(SoundShelf.Clips));
window.Add(devices);
window.Add(canvases);
window.Add(speakers);
window.Run();
return isScripted && loop.Log.ExceptionCount > 0 ? 1 : 0;
