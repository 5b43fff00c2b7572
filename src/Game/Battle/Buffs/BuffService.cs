/*
 * Creates buff entities and marks them for removal, but applies and reverts nothing itself.
 * BuffExecuteSystem begins an added buff in its Update and reverts a removed one in its Cleanup.
 * The group used for queries and removal holds only buffs that have begun and are not destroyed.
 */
using Keepshore.Engine.Entities;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle.Buffs;

/// <summary>Gives buffs to the player and removes them.</summary>
public interface IBuffService
{
    /// <summary>Adds a buff, which becomes active within one step.</summary>
    /// <returns>False if no such buff exists.</returns>
    bool AddEffect(EBuffType type);

    void RemoveEffect(EBuffType type);

    bool HasEffect(EBuffType type);
}

/// <inheritdoc cref="IBuffService"/>
public sealed class BuffService(BuffContext context, GameConfig config, Log log) : IBuffService
{
    private readonly Group<BuffEntity> _buffs = context.GetGroup(BuffMatcher.AllOf(BuffMatcher.BuffType, BuffMatcher.Applied).AndNoneOf(BuffMatcher.Destroyed));

    public bool AddEffect(EBuffType type) => Add(type) is not null;

    /// <summary>
    /// Marks each active buff of the type; one that still waits to begin is not touched.
    /// </summary>
    public void RemoveEffect(EBuffType type)
    {
        foreach (var buff in _buffs)
        {
            if (buff.BuffType.Value == type)
                buff.IsDestroyed = true;
        }
    }

    /// <summary>
    /// Still false right after AddEffect, until the buff has begun.
    /// </summary>
    public bool HasEffect(EBuffType type)
    {
        foreach (var buff in _buffs)
        {
            if (buff.BuffType.Value == type)
                return true;
        }
        return false;
    }

    /// <summary>Restores a buff from the save.</summary>
    public void Restore(BuffState state)
    {
        if (Add(state.Type) is not { } buff)
            return;
        buff.IsLoaded = true;
        // Without saved seconds no duration is added, and the buff begins with the full duration
        // of its kind.
        if (state.Duration is { } seconds)
            buff.AddDuration(seconds);
    }

    private BuffEntity? Add(EBuffType type)
    {
        if (config.GetConfigBuffsData().Get(type) is null)
        {
            // None is refused without an entry in the log.
            if (type != EBuffType.None)
                log.Error($"[BuffDatabase] No buff with type: {type}");
            return null;
        }
        var buff = context.CreateEntity();
        buff.AddBuffType(type);
        return buff;
    }
}
