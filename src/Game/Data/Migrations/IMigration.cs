namespace Keepshore.Game.Data.Migrations;

/// <summary>A change that players who come from before its version need once.</summary>
public interface IMigration
{
    Version Version { get; }

    void Migrate();
}
