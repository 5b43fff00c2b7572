namespace Keepshore.Game.Migrations;

/// <summary>
/// Names of the save files in older formats. The versions 0.12.5 and 0.13.0 number these formats, not releases of the program: its saves have had the
/// current format since release 0.1.0.
/// </summary>
internal static class OldSaveFiles
{
    public const string Save = "gamedata";
    public const string VersionFile = Save + ".version";
    public const string BackupEnding = ".bak";
    public const string TemporaryEnding = ".tmp";
}
