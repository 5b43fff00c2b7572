using Keepshore.Content.Effects;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Particles;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Content.Definitions;

/// <summary>The looks of buffs: their icons, and the effects round the hero.</summary>
public static class Buffs
{
    /// <summary>Icon of the buff with which the hero harvests faster.</summary>
    public static readonly ModelPicture QuickHands = new(static () => Tools.Axes[1], yaw: 75);

    private static readonly ParticleKind Sparks = new(Bits.Spark)
    {
        Life = 1, Speed = 1.6f, Spread = 20, Gravity = -.5f, Radius = .8f, StartSize = 3.4f, EndSize = .3f, Spin = 240,
    };

    private static readonly VfxInfo Zeal = new("Zeal",
        new Template<VfxView>("Zeal", static () => new SceneObject("", new ParticleEmitter(Sparks, 20) { Rate = 14 }).Add(new VfxView())), 1);

    public static void AddTo(AssetStore assets)
    {
        assets.Add($"{VfxInfo.Folder}/{Zeal.Name}", Zeal);
        new BuffVisualData(EBuffType.IncreaseObjectDamage) { icon = QuickHands, hiddenInBattle = true, vfx = [Zeal.Name] }.AddTo(assets);
    }
}
