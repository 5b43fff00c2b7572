/*
 * Turns the command line into one run and an exit code: 2 for wrong options or folders, 1 for a
 * failed run or a session that doesn't open, 0 for success. The tests stand in order of
 * precedence: help wins over export, export over import, and these over a scenario or the window.
 */
using Keepshore;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Timing;
using Keepshore.Game.Data.Config.Sheets;

SoftwareRenderer.AvoidThreads();
ParentConsole.Attach();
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
if (options.IsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}
if (Folders.Check(options) is { } reason)
{
    Console.Error.WriteLine(reason);
    return 2;
}

// An option without a value yields an empty string, so only null means that it wasn't given.
if (options.Export is not null)
    return TableTools.Export(options, TableFolder.Shipped);
if (options.Import is not null)
    return await TableTools.Import(options);
// A script gets a folder of its own, but the file stays beside the player's save.
if (options.Remote is not null)
    options = options with { Remote = Folders.RemoteOf(options) };

if (options.Scenario is { } name)
    return ScriptedProgram.Play(name, options) ? 0 : 1;

using var session = Session.Open(options, new Clock(TimeProvider.System));
if (session is null)
    return 1;
session.Window.Run();
return options.IsScripted && session.Loop.Log.ExceptionCount > 0 ? 1 : 0;
