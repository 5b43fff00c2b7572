/*
 * Corrects a loaded profile in place; a default profile is only stamped.
 */
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data.Migrations;

public interface IBalanceMigrationService
{
    void Migrate(GameDataVo data, bool isDefaultProfile);
}
