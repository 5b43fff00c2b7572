using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Game.Shell.Pools;

namespace Keepshore.Content.Effects;

/// <summary>Adds effects to the asset store, so that the game can find them by name.</summary>
public static class EffectAssets
{
    public const string Folder = "Effects";

    public static readonly Template<SceneObject>[] All =
    [
        Strikes.Dust, Strikes.Sparks, Strikes.WoodChips, Strikes.StoneChips, Strikes.Leaves, Strikes.Splash, Strikes.Sweep, Strikes.Impact, Strikes.FireImpact, Strikes.Puff,
        Celebrations.Confetti, Celebrations.Firework, Celebrations.Ring, Celebrations.Upgrade, Celebrations.SoldierUpgrade, Celebrations.Claim, Celebrations.Glint,
        Smoke.Template, Rings.RepairRing,
    ];

    public static void AddTo(AssetStore assets)
    {
        foreach (var effect in All)
            assets.Add($"{Folder}/{effect.Name}", effect);
        // Twenty archers hit about fifteen times a second.
        assets.Add($"{PoolItem.Folder}/{Strikes.Puff.Name}", new PoolItem(Strikes.Puff, 16));
        HealthBarLooks.AddTo(assets);
    }
}
