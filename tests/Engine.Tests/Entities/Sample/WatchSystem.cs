/*
 * Lets a test choose the triggers and the filter of a reactive system and then read what its runs
 * received. An entry holds creation indices in the order received, such as "1,0".
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Engine.Tests.Entities.Sample;

/// <summary>Records the entities that it receives in each turn.</summary>
internal sealed class WatchSystem(ForestContext forest, Func<ForestEntity, bool> filter, params Trigger<ForestEntity>[] triggers)
    : ReactiveSystem<ForestEntity>(forest.Collect(triggers))
{
    public List<string> Turns { get; } = [];
    public Action? OnTurn { get; set; }

    protected override bool Filter(ForestEntity entity) => filter(entity);

    protected override void Execute(List<ForestEntity> entities)
    {
        Turns.Add(string.Join(",", entities.Select(entity => entity.CreationIndex)));
        // Runs after the turn is recorded, so a callback that throws still leaves its entry in
        // Turns.
        OnTurn?.Invoke();
    }
}
