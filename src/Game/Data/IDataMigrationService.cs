namespace Keepshore.Game.Data;

/// <summary>Converts the files of earlier versions to the current format, before the save is read.</summary>
public interface IDataMigrationService
{
    void Migrate();
}
