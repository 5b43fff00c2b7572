using Keepshore;
using Keepshore.Content.Levels;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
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
using var application = new Application(loop, assets);
application.Services.Get<Levels>().Load(nameof(HomeIsland));
bool isScripted = options.Scenario is not null || options.Frames > 0;
using var window = new GameWindow(loop, new WindowOptions("Keepshore", options.Width, options.Height, options.Frames, isScripted, options.Shots));
window.Run();
return isScripted && loop.Log.ExceptionCount > 0 ? 1 : 0;
