using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;

namespace Keepshore.Game.Data.Migrations;

/// <summary>Brings the files of earlier versions into today's form.</summary>
public interface IDataMigrationService
{
    void Migrate();
}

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

/// <summary>A change of the files on this device, needed once.</summary>
public interface IDataMigration
{
    Version Version { get; }

    void Apply();
}

/// <summary>Runs once on a device; a stored mark remembers it. After an error it is tried again at the next start.</summary>
public abstract class DataMigration(Preferences preferences) : IDataMigration
{
    private const string Key = "Data.Migration.";

    public abstract Version Version { get; }

    public void Apply()
    {
        string mark = Key + Version;
        if (preferences.Has(mark))
            return;
        Migrate();
        preferences.Set(mark, 1);
        preferences.BeginSave();
    }

    protected abstract void Migrate();
}
