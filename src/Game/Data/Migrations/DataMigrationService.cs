using Keepshore.Engine.Logging;

namespace Keepshore.Game.Data.Migrations;

/// <summary>Brings the files of earlier versions into today's form before the save is read.</summary>
public sealed class DataMigrationService(IReadOnlyList<IDataMigration> migrations, Log log) : IDataMigrationService
{
    public void Migrate()
    {
        try
        {
            foreach (var migration in migrations.OrderBy(migration => migration.Version))
                migration.Apply();
        }
        catch (Exception e)
        {
            // The old files stay, and the next start tries again; this one goes on without them.
            log.Error($"[{nameof(DataMigrationService)}] An old save cannot be carried over: {e.Message}");
        }
    }
}
