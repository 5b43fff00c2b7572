namespace Keepshore.Game.Data.Migrations;

/// <summary>Names of the save files before version 0.13.0.</summary>
internal static class OldSaveFiles
{
    public const string Save = "gamedata";
    public const string VersionFile = Save + ".version";
    public const string BackupEnding = ".bak";
    public const string TemporaryEnding = ".tmp";
}
