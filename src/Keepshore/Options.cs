using System.Globalization;
using Keepshore.Content.Levels;
using Keepshore.Game.Data.Config;

namespace Keepshore;

/// <summary>The options of the command line.</summary>
internal sealed record Options
{
    public const string Help = """
        Keepshore [options]
          --data DIR       folder for the save and the settings
          --size WxH       size of the window (1280x720 by default)
          --plain          no smooth edges, for a weak graphics card
          --seed N         seed of the random numbers, for repeatable runs
          --debug          add the debug tools, and play a copy of the save in the folder "debug"
          --scenario NAME  play a script ("help" lists them); the player's save is used only with --data; the exit code is 0 on success
          --fast           draw only the frames of which a script takes pictures
          --shots DIR      folder for the pictures that a script takes
          --frames N       exit after N frames
          --help           show this help

        For designers (see docs/tables.md)
          --export-tables [DIR]     write all tables as JSON beside the save, or to a folder
          --import-tables [TABLE]   read tables from the spreadsheets that content/spreadsheets.json names, or only one
          --debug --remote [FILE]   play with the tables and settings of a file, or of the exported one
          --debug --set NAME=VALUE  play with another value of a setting of GameData.csv; may occur several times

        For testers and authors of levels (see docs/testing.md)
          --debug --level NAME      begin in another level; a wrong name lists them
        """;

    /// <summary>Whether the program only shows its options.</summary>
    public bool IsHelp { get; private init; }

    public string? Data { get; init; }
    public int Width { get; private init; } = 1280;
    public int Height { get; private init; } = 720;

    /// <summary>Whether the player has named the size. Otherwise the window opens smaller where the screen has no room for it.</summary>
    public bool HasSize { get; private init; }

    public int? Seed { get; init; }
    public bool IsDebug { get; init; }

    /// <summary>Level in which the game begins; null for the home island.</summary>
    public string? Level { get; private init; }

    public bool IsFast { get; init; }
    public bool IsPlain { get; private init; }
    public string? Scenario { get; private init; }
    public string Shots { get; private init; } = "";
    public int Frames { get; private init; }

    /// <summary>Folder for the exported tables; empty for the one of the save, null to play.</summary>
    public string? Export { get; private init; }

    /// <summary>The table to read from its spreadsheet; empty for all, null to play.</summary>
    public string? Import { get; private init; }

    /// <summary>File of the remote configuration; empty for the exported one, null for none.</summary>
    public string? Remote { get; init; }

    /// <summary>Settings with the values that replace those of the tables.</summary>
    public IReadOnlyList<(string Name, string Value)> Settings { get; private init; } = [];

    /// <summary>
    /// Whether the program plays a scenario or ends after some frames. Then it continues without focus, and exits with 1 after a logged exception.
    /// </summary>
    public bool IsScripted => Scenario is not null || Frames > 0;

    /// <exception cref="FormatException">An option is unknown, or its value is missing or invalid.</exception>
    public static Options Parse(IEnumerable<string> words)
    {
        var left = new Queue<string>(words);
        var options = new Options();
        while (left.TryDequeue(out string? name))
        {
            options = name switch
            {
                "--help" => options with { IsHelp = true },
                "--debug" => options with { IsDebug = true },
                "--plain" => options with { IsPlain = true },
                "--fast" => options with { IsFast = true },
                "--data" => options with { Data = Value("a folder") },
                "--size" => ParseSize(Value("a size")) is var (width, height)
                    ? options with { Width = width, Height = height, HasSize = true } : throw Wrong("a size from 64x64 to 16384x16384, such as 1280x720"),
                "--seed" => int.TryParse(Value("a number"), CultureInfo.InvariantCulture, out int seed)
                    ? options with { Seed = seed } : throw Wrong("a whole number"),
                "--scenario" => options with { Scenario = Value("a name") },
                "--shots" => options with { Shots = Value("a folder") },
                "--frames" => int.TryParse(Value("a number"), CultureInfo.InvariantCulture, out int frames) && frames > 0
                    ? options with { Frames = frames } : throw Wrong("a whole number above 0"),
                "--export-tables" => options with { Export = OptionalValue() },
                "--import-tables" => options with { Import = OptionalValue() },
                "--remote" => options with { Remote = OptionalValue() },
                "--set" => options with { Settings = [.. options.Settings, ParseSetting(Value("a name and a value, such as playerMaxLevel=9"))
                    ?? throw Wrong("a name and a value, such as playerMaxLevel=9")] },
                "--level" => options with { Level = CheckLevel(Value("a name")) },
                _ => throw new FormatException($"Unknown option {name}"),
            };

            // The name of the next option isn't a value.
            string Value(string what) => OptionalValue() is { Length: > 0 } value ? value : throw Wrong(what);

            string OptionalValue()
                => left.TryPeek(out string? next) && next.Length > 0 && !next.StartsWith("--", StringComparison.Ordinal) ? left.Dequeue() : "";

            FormatException Wrong(string what) => new($"{name} needs {what}");
        }
        if (!options.IsDebug && (options.Remote is not null || options.Settings.Count > 0 || options.Level is not null))
            throw new FormatException("--remote, --set and --level need --debug, which plays on a copy of the save");
        return options;
    }

    private static (string Name, string Value)? ParseSetting(string text)
    {
        if (text.Split('=', 2) is not [var name, var value])
            return null;
        return GameConfig.ReasonAgainst(name, value) is { } reason ? throw new FormatException(reason) : (name, value);
    }

    private static string CheckLevel(string name)
        => LevelAssets.Names.Contains(name) ? name : throw new FormatException($"Unknown level {name}. These exist: {string.Join(", ", LevelAssets.Names)}");

    private static (int Width, int Height)? ParseSize(string text)
    {
        string[] parts = text.Split('x');
        return parts.Length == 2 && int.TryParse(parts[0], out int width) && int.TryParse(parts[1], out int height)
            && width is >= 64 and <= 16384 && height is >= 64 and <= 16384 ? (width, height) : null;
    }
}
