namespace Keepshore.Game.Data.Migrations;

public interface IDataMigrationService
{
    void Migrate();
}
