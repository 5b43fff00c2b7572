using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Content.Effects;

/// <summary>Adds effects to the asset store, so that the game can find them by name.</summary>
public static class EffectAssets
{
    public const string Folder = "Effects";

    public static readonly Template<SceneObject>[] All =
    [
        Strikes.Dust, Strikes.Sparks, Strikes.WoodChips, Strikes.StoneChips, Strikes.Leaves, Strikes.Splash, Strikes.Surge, Strikes.Sweep, Strikes.Impact,
        Strikes.FireImpact, Strikes.Puff,
        Celebrations.Confetti, Celebrations.Firework, Celebrations.Ring, Celebrations.Upgrade, Celebrations.Wall, Celebrations.SoldierUpgrade,
        Celebrations.Claim, Celebrations.Glint,
        Smoke.Template, Rings.RepairRing,
    ];

    public static void AddTo(AssetStore assets)
    {
        foreach (var effect in All)
            assets.Add($"{Folder}/{effect.Name}", effect);
        // Twenty archers hit about fifteen times a second, and many trees or raiders fall at once.
        foreach (var (effect, count) in (ReadOnlySpan<(Template<SceneObject>, int)>)[(Strikes.Puff, 16), (Strikes.Dust, 16), (Strikes.Impact, 8)])
            assets.Add($"{PoolItem.Folder}/{effect.Name}", new PoolItem(effect, count));
        HealthBarLooks.AddTo(assets);
    }
}
