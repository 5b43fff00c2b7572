using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;

namespace Keepshore.Game.Data.Migrations;

/// <summary>Corrects profiles that were played with an older balance.</summary>
public interface IBalanceMigrationService
{
    void Migrate(GameDataVo data, bool isDefaultProfile);
}

/// <summary>Runs each correction once for every profile that comes from before its version, and stamps the profile.</summary>
public sealed class BalanceMigrationService(IServices services, IReadOnlyList<IBalanceMigration> migrations, IAppVersionService version, Log log)
    : MigrationService, IBalanceMigrationService
{
    public void Migrate(GameDataVo data, bool isDefaultProfile)
    {
        var current = version.Version;
        if (!isDefaultProfile && !string.IsNullOrEmpty(data.ApplicationVersion))
            Migrate(migrations.Where(IsDue).Select(migration => new Guarded(migration, services, log)), ParseOr(data.ApplicationVersion, current), current);
        data.ApplicationVersion = current.ToString();
    }

    /// <summary>One whose version nobody can read is never due.</summary>
    private bool IsDue(IBalanceMigration migration)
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

    /// <summary>One that fails must not make the others run again at the next start.</summary>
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

/// <summary>Corrects a profile that was played with an older balance.</summary>
public interface IBalanceMigration : IMigration
{
    bool IsActive { get; }
}

/// <summary>A correction with settings of its own; its services are filled in when it runs.</summary>
public abstract class ABalanceMigrationStrategy : IBalanceMigration
{
    /// <summary>Where the assets keep them.</summary>
    public const string Folder = "Game/BalanceMigrations";

    public bool isActive = true;
    public string version = "";

    public virtual bool IsActive => isActive;

    public virtual Version Version => Version.Parse(version);

    public abstract void Migrate();
}
