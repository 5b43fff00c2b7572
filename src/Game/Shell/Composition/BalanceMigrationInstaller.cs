using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Game.Data.Migrations;

namespace Keepshore.Game.Shell.Composition;

/// <summary>Binds the corrections for profiles of older versions, in the order in which the content lists them.</summary>
public sealed class BalanceMigrationInstaller(AssetStore assets) : IInstaller
{
    public void Install(Bindings bind)
    {
        bind.Single<BalanceMigrationService>().ToInterfaces();
        foreach (var strategy in assets.LoadAll<ABalanceMigrationStrategy>(ABalanceMigrationStrategy.Folder))
            bind.Instance<IBalanceMigration>(strategy).ToItself();
    }
}
