namespace Keepshore.Game.Data.Migrations;

/// <summary>Runs the changes between two versions, oldest first.</summary>
public class MigrationService
{
    /// <summary>False when there is no way from one version to the other; then nothing runs.</summary>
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

/// <summary>A change that players who come from before its version need once.</summary>
public interface IMigration
{
    Version Version { get; }

    void Migrate();
}
