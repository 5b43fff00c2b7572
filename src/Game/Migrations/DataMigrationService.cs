using Keepshore.Engine.Storage;
using Keepshore.Game.Data;

namespace Keepshore.Game.Migrations;

/// <inheritdoc cref="IDataMigrationService"/>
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
            // The old files stay, and the next start tries again; this one continues without them.
            log.Error($"[{nameof(DataMigrationService)}] An old save cannot be converted: {e.Message}");
        }
    }
}

/// <summary>A change of the files on this device that is needed once.</summary>
public interface IDataMigration
{
    Version Version { get; }

    void Apply();
}

/// <summary>Runs once per device, which a stored marker records. After an exception the next start tries again.</summary>
public abstract class DataMigration(Preferences preferences) : IDataMigration
{
    private const string KeyPrefix = "Data.Migration.";

    public abstract Version Version { get; }

    public void Apply()
    {
        string marker = KeyPrefix + Version;
        if (preferences.Has(marker))
            return;
        Migrate();
        preferences.Set(marker, 1);
        preferences.BeginSave();
    }

    protected abstract void Migrate();
}
