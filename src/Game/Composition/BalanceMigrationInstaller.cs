using Keepshore.Engine.Assets;
using Keepshore.Game.Migrations;

namespace Keepshore.Game.Composition;

/// <summary>Binds the migrations of saves that were played with an older balance.</summary>
public sealed class BalanceMigrationInstaller(AssetStore assets) : IInstaller
{
    public void Install(Bindings bind)
    {
        bind.Single<BalanceMigrationService>().ToInterfaces();
        foreach (var strategy in assets.LoadAll<ABalanceMigrationStrategy>(ABalanceMigrationStrategy.Folder))
            bind.Instance<IBalanceMigration>(strategy).ToItself();
    }
}
