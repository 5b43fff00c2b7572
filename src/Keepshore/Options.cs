using System.Globalization;

namespace Keepshore;

/// <summary>What the player or a script asks for on the command line.</summary>
internal sealed record Options
{
    public const string Help = """
        Keepshore [options]
          --data DIR       keep the save and the settings there
          --size WxH       size of the window, 1280x720 unless given
          --seed N         chance runs alike in every run
          --debug          with the tools for testing, on a copy of the save in the folder "debug"
          --scenario NAME  play a script; the exit code is 0 only when it reached its end
          --fast           a script draws only its pictures
          --shots DIR      write a picture there at each named moment
          --frames N       end after so many frames
        """;

    public string? Data { get; private init; }

    public int Width { get; private init; } = 1280;

    public int Height { get; private init; } = 720;

    public int? Seed { get; private init; }

    public bool IsDebug { get; init; }

    public bool IsFast { get; private init; }

    public string? Scenario { get; private init; }

    public string Shots { get; private init; } = "";

    public int Frames { get; private init; }

    /// <summary>Plays by itself, so it goes on without focus and every logged exception counts.</summary>
    public bool IsScripted => Scenario is not null || Frames > 0;

    /// <exception cref="FormatException">An option is unknown or lacks its value.</exception>
    public static Options Parse(ReadOnlySpan<string> words)
    {
        var options = new Options();
        while (!words.IsEmpty)
        {
            string name = words[0];
            words = words[1..];
            if (name == "--debug")
            {
                options = options with { IsDebug = true };
                continue;
            }
            if (name == "--fast")
            {
                options = options with { IsFast = true };
                continue;
            }
            string value = words.IsEmpty ? "" : words[0];
            options = name switch
            {
                "--data" when value.Length > 0 => options with { Data = value },
                "--size" when Size(value) is var (width, height) => options with { Width = width, Height = height },
                "--seed" when int.TryParse(value, CultureInfo.InvariantCulture, out int seed) => options with { Seed = seed },
                "--scenario" when value.Length > 0 => options with { Scenario = value },
                "--shots" when value.Length > 0 => options with { Shots = value },
                "--frames" when int.TryParse(value, CultureInfo.InvariantCulture, out int frames) && frames > 0 => options with { Frames = frames },
                _ => throw new FormatException($"{name} {value}".TrimEnd() + " is no option"),
            };
            words = words[1..];
        }
        return options;
    }

    private static (int Width, int Height)? Size(string text)
    {
        string[] parts = text.Split('x');
        return parts.Length == 2 && int.TryParse(parts[0], out int width) && int.TryParse(parts[1], out int height)
            && width is >= 64 and <= 16384 && height is >= 64 and <= 16384 ? (width, height) : null;
    }
}
