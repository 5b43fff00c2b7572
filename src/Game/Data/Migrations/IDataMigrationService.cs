namespace Keepshore.Game.Data.Migrations;

/// <summary>Brings the files of earlier versions into today's form.</summary>
public interface IDataMigrationService
{
    void Migrate();
}
