namespace Keepshore.Game.Data.Migrations;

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
