using System.Diagnostics;
using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Keepshore.Bench;

/// <summary>
/// Measures the time from the start of the process to the first picture of the home island, with a sound device, and compares it with an empty window. Needs a
/// display.
/// </summary>
internal static class StartUp
{
    private const int Rounds = 5;

    public static void Measure()
    {
        string root = Path.GetFullPath(Path.Combine(PathOfThisFile(), "../.."));
        using (var build = Process.Start("dotnet", ["publish", Path.Combine(root, "src/Keepshore"), "-v", "quiet", "-clp:NoSummary"]))
        {
            build.WaitForExit();
            if (build.ExitCode != 0)
                throw new InvalidOperationException("The game could not be published");
        }
        string game = Path.Combine(root, "src/Keepshore/bin/Release/publish/Keepshore.dll");
        string data = Directory.CreateTempSubdirectory("keepshore").FullName;
        // A sound device without output, which works on every machine.
        string sound = Path.Combine(data, "asound.conf");
        File.WriteAllText(sound, "pcm.!default { type null }");
        Environment.SetEnvironmentVariable("ALSA_CONFIG_PATH", sound);
        var empty = new List<(double Wall, double Work)>();
        var home = new List<(double Wall, double Work)>();
        for (int i = 0; i < Rounds; i++)
        {
            empty.Add(Time([Environment.GetCommandLineArgs()[0], "window"]));
            home.Add(Time([game, "--data", data, "--scenario", "arrive"]));
        }
        Directory.Delete(data, recursive: true);
        Print("Empty window", empty);
        Print("Home island", home);
        Console.WriteLine($"Difference: {home.Min(time => time.Wall) - empty.Min(time => time.Wall):0.00} s");
    }

    /// <summary>Shows an empty window, as the lower limit.</summary>
    public static void ShowEmptyWindow()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.InitWindow(1280, 720, "Empty");
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Color.SkyBlue);
        Raylib.EndDrawing();
        Console.WriteLine("Empty");
    }

    /// <summary>Returns the seconds until the process reports its first picture, and its processor time in seconds.</summary>
    private static (double Wall, double Work) Time(string[] command)
    {
        var start = Stopwatch.GetTimestamp();
        using var process = Process.Start(new ProcessStartInfo("dotnet", command) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        if (process.StandardOutput.ReadLine() is null)
            throw new InvalidOperationException($"{string.Join(' ', command)} showed no picture");
        double wall = Stopwatch.GetElapsedTime(start).TotalSeconds, work = process.TotalProcessorTime.TotalSeconds;
        process.Kill();
        process.WaitForExit();
        return (wall, work);
    }

    private static void Print(string what, List<(double Wall, double Work)> times)
        => Console.WriteLine($"{what}: {times.Min(time => time.Wall):0.00} s, processor {times.Min(time => time.Work):0.00} s (best of {Rounds})");

    private static string PathOfThisFile([CallerFilePath] string file = "") => file;
}
