using System.Globalization;
using System.Text.RegularExpressions;

namespace Keepshore.Game.Debug.Saves;

/// <summary>Information from the name of a copy; 0 where the name contains none.</summary>
public sealed partial record SaveInfo(string Text, Version Version, int Level, int Mission)
{
    public static readonly Version NoVersion = new(0, 0, 0);

    public override string ToString() => $"{Version} Lvl{Level} Mission{Mission} - {Text}";

    public static SaveInfo Read(string name) => new(name,
        Version.TryParse(VersionPart().Match(name).Value.Replace('_', '.'), out var version) ? version : NoVersion,
        Number(LevelPart().Match(name)), Number(MissionPart().Match(name)));

    /// <summary>Matches a version such as 1_2_34 or 1.2.34.</summary>
    [GeneratedRegex(@"\d+[_.]\d+[_.]\d+")]
    private static partial Regex VersionPart();

    /// <summary>Matches up to the last level in the name, as <see cref="MissionPart"/> does for missions.</summary>
    [GeneratedRegex(@".*[Ll][Vv][Ll]?\s?(\d+)")]
    private static partial Regex LevelPart();

    [GeneratedRegex(@".*[Mm]ission\s?(\d+)")]
    private static partial Regex MissionPart();

    private static int Number(Match match) => int.TryParse(match.Groups[1].ValueSpan, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
