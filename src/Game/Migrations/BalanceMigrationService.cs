using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;

namespace Keepshore.Game.Migrations;

/// <summary>Runs each migration once for every save from before its version, then updates the version in the save.</summary>
public sealed class BalanceMigrationService(IServices services, IReadOnlyList<IBalanceMigration> migrations, IAppVersionService version, Log log)
    : MigrationService, IBalanceMigrationService
{
    public void Migrate(GameDataVo data, bool isDefaultProfile)
    {
        var current = version.Version;
        if (!isDefaultProfile && !string.IsNullOrEmpty(data.ApplicationVersion))
            Migrate(migrations.Where(CanRun).Select(migration => new Guarded(migration, services, log)), ParseOr(data.ApplicationVersion, current), current);
        data.ApplicationVersion = current.ToString();
    }

    /// <summary>Returns whether the migration is active and has a valid version.</summary>
    private bool CanRun(IBalanceMigration migration)
    {
        try
        {
            return migration.IsActive && migration.Version is not null;
        }
        catch (Exception e)
        {
            log.Exception(migration, e);
            return false;
        }
    }

    private static Version ParseOr(string text, Version other) => Version.TryParse(text, out var version) ? version : other;

    /// <summary>Catches exceptions: a failing migration must not cause the others to run again at the next start.</summary>
    private sealed class Guarded(IBalanceMigration migration, IServices services, Log log) : IMigration
    {
        public Version Version => migration.Version;

        public void Migrate()
        {
            try
            {
                services.Inject(migration);
                migration.Migrate();
            }
            catch (Exception e)
            {
                log.Exception(migration, e);
            }
        }
    }
}

/// <summary>Adapts a save that was played with an older balance.</summary>
public interface IBalanceMigration : IMigration
{
    bool IsActive { get; }
}

/// <summary>A migration with settings of its own. Its services are injected when it runs.</summary>
public abstract class ABalanceMigrationStrategy : IBalanceMigration
{
    /// <summary>Asset folder of the migrations.</summary>
    public const string Folder = "Game/BalanceMigrations";

    public bool isActive = true;
    public string version = "";

    public virtual bool IsActive => isActive;
    public virtual Version Version => Version.Parse(version);

    public abstract void Migrate();
}
