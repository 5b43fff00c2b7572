namespace Keepshore.Game.Characters;

/// <summary>Creates requested bots one by one: the first half a second after its request, then one per step.</summary>
internal sealed class BotSpawnQueue(Clock clock, Action<SpawnCharacterBotQueueData> spawn)
{
    private const float DelayStartSpawnCharacterBotQueue = .5f;

    private readonly Queue<SpawnCharacterBotQueueData> _waiting = [];
    private double? _start;

    public void Add(SpawnCharacterBotQueueData request)
    {
        _waiting.Enqueue(request);
        _start ??= clock.Time + DelayStartSpawnCharacterBotQueue;
    }

    public void Tick()
    {
        if (_start is not { } start || clock.Time < start)
            return;
        var next = _waiting.Dequeue();
        // Cleared before the call, because its callback may request another bot.
        if (_waiting.Count == 0)
            _start = null;
        spawn(next);
    }
}

/// <summary>A requested bot.</summary>
internal sealed record SpawnCharacterBotQueueData(SceneObject SpawnPoint, Template<CharacterView> Template, Action<CharacterView?>? CompleteSpawnAction);
