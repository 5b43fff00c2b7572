/*
 * Drives each buff entity from its creation to its end. Update begins new and restored buffs
 * alike, then takes the step's time from the running ones and marks those that have run out as
 * destroyed. Cleanup rewrites the saved states and reverts ended buffs, so a buff still counts
 * until the Cleanup after it was marked.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle.Buffs;

/// <summary>Starts buffs, counts their time down and ends them. After each step the save holds all buffs with their remaining time.</summary>
public sealed class BuffExecuteSystem(
    BuffContext context, IReadOnlyList<IBuff> kinds, BuffService service, GameConfig config, IGameDataController data, SignalBus signals, Clock clock)
    : IUpdateSystem, ICleanupSystem, ISetLoadedData
{
    private readonly Group<BuffEntity> _buffs = context.GetGroup(BuffMatcher.BuffType);

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        foreach (var state in data.BuffStates)
            service.Restore(state);
    }

    public void Update()
    {
        foreach (var buff in _buffs)
        {
            if (!buff.IsApplied && !buff.IsDestroyed)
                Begin(buff);
            if (buff.IsDestroyed)
                continue;
            float left = buff.Duration.Seconds - clock.Delta;
            if (left > 0)
                buff.ReplaceDuration(left);
            else
                buff.IsDestroyed = true;
        }
    }

    /// <summary>Ended buffs are handled here, since they may end at any point of the step and for any reason.</summary>
    public void Cleanup()
    {
        if (_buffs.Count == 0)
            return;
        var states = data.CurrentGameData.BuffStates;
        states.Clear();
        foreach (var buff in _buffs)
        {
            // A buff that has not begun has no duration yet and is saved with null. One destroyed
            // before it began is dropped without End, since its OnInit never ran.
            if (!buff.IsDestroyed)
                states.Add(new BuffState { Type = buff.BuffType.Value, Duration = buff.HasDuration ? buff.Duration.Seconds : null });
            else if (buff.IsApplied)
                End(buff);
        }
    }

    private void Begin(BuffEntity buff)
    {
        var type = buff.BuffType.Value;
        // Has to come before IsApplied is set: RemoveEffect marks active buffs only, so the new
        // one is spared. The old one is reverted in Cleanup; with a damagePercent of .5, Mul goes
        // from 1.5 to 2 and back to 1.5.
        if (config.GetConfigBuffsData().Get(type) is { isUnique: true })
            service.RemoveEffect(type);
        buff.IsApplied = buff.IsWaitVfx = true;
        var kind = KindOf(type);
        if (!buff.HasDuration)
            buff.AddDuration(kind.Duration);
        kind.OnInit();
        signals.Fire(new SignalSaveGame());
    }

    private void End(BuffEntity buff)
    {
        KindOf(buff.BuffType.Value).OnComplete();
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>
    /// Throws if no kind has the type, so each type in the table needs its IBuff.
    /// </summary>
    private IBuff KindOf(EBuffType type) => kinds.First(kind => kind.Type == type);
}
