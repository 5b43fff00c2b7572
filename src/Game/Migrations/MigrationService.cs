namespace Keepshore.Game.Migrations;

/// <summary>Runs the migrations between two versions, the oldest first.</summary>
public class MigrationService
{
    /// <summary>Returns false and runs nothing unless the first version is older than the second.</summary>
    public bool Migrate(IEnumerable<IMigration> migrations, Version from, Version to)
    {
        if (from >= to)
            return false;
        foreach (var migration in migrations.OrderBy(migration => migration.Version))
        {
            if (migration.Version > from && migration.Version <= to)
                migration.Migrate();
        }
        return true;
    }
}

/// <summary>Changes saves that are older than the version of the migration. It runs once per save.</summary>
public interface IMigration
{
    Version Version { get; }

    void Migrate();
}
