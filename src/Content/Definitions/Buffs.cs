/*
 * Describes how the faster harvesting buff looks, and registers it. AddTo stores a lasting effect
 * and an opening burst under their names, then adds the buff's visual data, which refers to both
 * by those names.
 */
using Keepshore.Content.Effects;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Particles;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Content.Definitions;

/// <summary>The looks of buffs: their icons, and the effects round the hero.</summary>
public static class Buffs
{
    /// <summary>Icon of the buff with which the hero harvests faster.</summary>
    public static readonly ModelPicture QuickHands = new(static () => Tools.Axes[1], yaw: 75);

    /// <summary>
    /// Must stay above Burst, which copies it during static initialisation.
    /// </summary>
    private static readonly ParticleKind Sparks = new(Bits.Spark)
    {
        Life = 1, Speed = 1.6f, Spread = 20, Gravity = -.5f, Radius = .8f, StartSize = 3.4f, EndSize = .3f, Spin = 240,
    };

    private static readonly ParticleKind Burst = Sparks with { Speed = 5, Spread = 70, Gravity = 5, Drag = 1.5f };

    /// <summary>
    /// Emits steadily and has no AutoKill, unlike ZealStart, which removes itself after 1.5 s, when
    /// its sparks with a life of 1 s are gone.
    /// </summary>
    private static readonly VfxInfo Zeal = new("Zeal",
        new Template<VfxView>("Zeal", static () => new SceneObject("", new ParticleEmitter(Sparks, 20) { Rate = 14 }).Add(new VfxView())), 1);

    /// <summary>The burst with which the buff begins.</summary>
    private static readonly VfxInfo ZealStart = new("ZealStart",
        new Template<VfxView>("ZealStart", static () => new SceneObject("", new ParticleEmitter(Burst, 28) { Burst = 28 })
            .Add(new VfxView { AutoKill = true, KillDelay = 1.5f })), 1);

    public static void AddTo(AssetStore assets)
    {
        // The path ends in the same name that the buff lists in vfx.
        foreach (var effect in (VfxInfo[])[Zeal, ZealStart])
            assets.Add($"{VfxInfo.Folder}/{effect.Name}", effect);
        new BuffVisualData(EBuffType.IncreaseObjectDamage) { icon = QuickHands, hiddenInBattle = true, vfx = [Zeal.Name, ZealStart.Name] }.AddTo(assets);
    }
}
