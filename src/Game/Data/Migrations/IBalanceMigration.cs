namespace Keepshore.Game.Data.Migrations;

/// <summary>Corrects a profile that was played with an older balance.</summary>
public interface IBalanceMigration : IMigration
{
    bool IsActive { get; }
}
