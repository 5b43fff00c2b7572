/*
 * Binds what reads, converts and migrates the save as singles. Nothing here searches for
 * migrations, so each version's migration class needs a line of its own in this list.
 */
using Keepshore.Game.Data.Save;
using Keepshore.Game.Migrations;

namespace Keepshore.Game.Composition;

/// <summary>Binds the save file and the migrations of older files.</summary>
public sealed class DaoProjectInstaller : IInstaller
{
    public void Install(Bindings bind)
    {
        bind.Single<AppVersionService>();
        bind.Single<GameDataDao>();
        bind.Single<GameDataConverter>();
        bind.Single<GameDataMigration>();
        bind.Single<DataMigrationService>();
        bind.Single<DataMigration_V_0_12_5>();
        bind.Single<DataMigration_V_0_13_0>();
    }
}
