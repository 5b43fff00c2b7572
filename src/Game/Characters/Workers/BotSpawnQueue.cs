using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Workers;

/// <summary>
/// Brings bots into a level one by one: the first half a second after it is wanted, then one in each step. Those who are at work when
/// the level starts come all at once, before anybody sees it.
/// </summary>
internal sealed class BotSpawnQueue(Clock clock, Action<SpawnCharacterBotQueueData> spawn)
{
    private const float DelayStartSpawnCharacterBotQueue = .5f;

    private readonly Queue<SpawnCharacterBotQueueData> _atWork = [];
    private readonly Queue<SpawnCharacterBotQueueData> _waiting = [];
    private double? _start;

    public void Add(SpawnCharacterBotQueueData wanted)
    {
        if (wanted.IsAtWork)
        {
            _atWork.Enqueue(wanted);
            return;
        }
        _waiting.Enqueue(wanted);
        _start ??= clock.Time + DelayStartSpawnCharacterBotQueue;
    }

    public void Tick()
    {
        while (_atWork.TryDequeue(out var busy))
            spawn(busy);
        if (_start is not { } start || clock.Time < start)
            return;
        var next = _waiting.Dequeue();
        // Whoever is told of the last one may want another.
        if (_waiting.Count == 0)
            _start = null;
        spawn(next);
    }
}

/// <summary>A bot that is wanted.</summary>
internal sealed record SpawnCharacterBotQueueData(SceneObject SpawnPoint, Template<CharacterView> Template, Action<CharacterView?>? CompleteSpawnAction, bool IsAtWork);
