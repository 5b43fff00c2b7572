namespace Keepshore.Game.Data.Migrations;

/// <summary>A change of the files on this device, needed once.</summary>
public interface IDataMigration
{
    Version Version { get; }

    void Apply();
}
