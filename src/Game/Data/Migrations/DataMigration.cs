using Keepshore.Engine.Storage;

namespace Keepshore.Game.Data.Migrations;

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
        preferences.Save();
    }

    protected abstract void Migrate();
}
