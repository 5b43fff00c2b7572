using System.Globalization;
using System.Text.RegularExpressions;

namespace Keepshore.Game.Debug.Saves;

/// <summary>What the name of a copy tells about it; 0 where it says nothing.</summary>
public sealed partial record SaveInfo(string Text, Version Version, int Level, int Mission)
{
    public static readonly Version NoVersion = new(0, 0, 0);

    public static SaveInfo Read(string name) => new(name,
        Version.TryParse(VersionPart().Match(name).Value.Replace('_', '.'), out var version) ? version : NoVersion,
        Number(LevelPart().Match(name)), Number(MissionPart().Match(name)));

    /// <summary>The first three numbers in a row.</summary>
    [GeneratedRegex(@"\d+[_.]\d+[_.]\d+")]
    private static partial Regex VersionPart();

    /// <summary>The last one wins, here and with missions.</summary>
    [GeneratedRegex(@".*[Ll][Vv][Ll]?\s?(\d+)")]
    private static partial Regex LevelPart();

    [GeneratedRegex(@".*[Mm]ission\s?(\d+)")]
    private static partial Regex MissionPart();

    private static int Number(Match match) => int.TryParse(match.Groups[1].ValueSpan, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
