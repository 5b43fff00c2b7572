using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data;

/// <summary>Adapts saves that were played with an older balance.</summary>
public interface IBalanceMigrationService
{
    void Migrate(GameDataVo data, bool isDefaultProfile);
}
