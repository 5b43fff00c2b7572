using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;

namespace Keepshore.Content.Effects;

/// <summary>Adds effects to the asset store, so that the game can find them by name.</summary>
public static class EffectAssets
{
    public const string Folder = "Effects";

    public static readonly Template<SceneObject>[] All =
    [
        Strikes.Dust, Strikes.Sparks, Strikes.WoodChips, Strikes.StoneChips, Strikes.Leaves, Strikes.Splash, Strikes.Sweep, Strikes.Impact,
        Celebrations.Confetti, Celebrations.Firework, Celebrations.Ring, Celebrations.Upgrade, Celebrations.Claim, Smoke.Template, Rings.RepairRing,
    ];

    public static void AddTo(AssetStore assets)
    {
        foreach (var effect in All)
            assets.Add($"{Folder}/{effect.Name}", effect);
        HealthBarLooks.AddTo(assets);
    }
}
