/*
 * Keeps the visible effects of active buffs on the hero's effect container. Update compares the
 * container with the one used last; on a change it strips each active buff and flags it with
 * WaitVfx, then builds effects for the flagged ones. Cleanup disposes the effects of buffs that
 * have ended. BuffVisualData supplies the effect names and the icon for a type of buff.
 */
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Game.Battle.Buffs;

/// <summary>Attaches the effects of active buffs to the hero, and again when he is replaced, as after his death.</summary>
public sealed class BuffEffectsSystem(BuffContext context, GameContext game, AssetStore assets, IVfxService effects, ISceneController scenes)
    : IUpdateSystem, ICleanupSystem
{
    /// <summary>
    /// Destroyed buffs are not excluded, because Cleanup has to find them here to dispose their
    /// effects.
    /// </summary>
    private readonly Group<BuffEntity> _buffs = context.GetGroup(BuffMatcher.AllOf(BuffMatcher.BuffType, BuffMatcher.Applied));
    private readonly Group<BuffEntity> _waiting = context.GetGroup(BuffMatcher.WaitVfx);
    private VfxContainerView? _shownOn;

    public void Update()
    {
        // _shownOn keeps its value meanwhile, so a container that changed while no buff was active
        // is noticed on the first update with one.
        if (_buffs.Count == 0)
            return;
        var owner = game.PlayerEntity is { HasVfxContainer: true } hero ? hero.VfxContainer.Value : null;
        if (owner != _shownOn)
        {
            _shownOn = owner;
            foreach (var buff in _buffs)
            {
                RemoveEffects(buff);
                buff.IsWaitVfx = true;
            }
        }
        // Without a container the flags stay set, and the effects are built once a hero has one
        // again.
        if (owner is null)
            return;
        foreach (var buff in _waiting)
        {
            buff.IsWaitVfx = false;
            Show(buff, owner);
        }
    }

    public void Cleanup()
    {
        foreach (var buff in _buffs)
        {
            if (buff.IsDestroyed)
                RemoveEffects(buff);
        }
    }

    private static void RemoveEffects(BuffEntity buff)
    {
        if (!buff.HasVfx)
            return;
        foreach (var effect in buff.Vfx.List)
            effect.Dispose();
        buff.RemoveVfx();
    }

    private void Show(BuffEntity buff, VfxContainerView owner)
    {
        // The flag is already cleared, so a buff without a look, or one hidden on a journey, is
        // not tried again until the container changes.
        if (BuffVisualData.Of(assets, buff.BuffType.Value) is not { } look || look.hiddenInBattle && scenes.IsTravelLevel)
            return;
        var shown = new List<IDisposable>(look.vfx.Count);
        foreach (string name in look.vfx)
        {
            if (!effects.CreateVfx(name, out var effect))
                continue;
            effect.Object.SetParent(owner.Object);
            effect.Transform.LocalPosition = default;
            shown.Add(effect);
        }
        buff.AddVfx(shown);
    }
}

/// <summary>The look of a buff.</summary>
public sealed record BuffVisualData(EBuffType type)
{
    /// <summary>Folder of the assets, which are named after their buff types.</summary>
    private const string Folder = "Game/Buff";

    public Picture? icon { get; init; }

    /// <summary>Whether the effects are hidden on a journey.</summary>
    public bool hiddenInBattle { get; init; }

    /// <summary>Names of the effects attached to the hero.</summary>
    public IReadOnlyList<string> vfx { get; init; } = [];

    /// <summary>
    /// The key ends in the name of the enum member, as in Game/Buff/IncreaseObjectDamage, and has
    /// to match the one in AddTo.
    /// </summary>
    public static BuffVisualData? Of(AssetStore assets, EBuffType type) => assets.Load<BuffVisualData>($"{Folder}/{type}");

    public void AddTo(AssetStore assets) => assets.Add($"{Folder}/{type}", this);
}
