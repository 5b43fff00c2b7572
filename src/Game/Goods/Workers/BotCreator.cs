using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Goods.Workers;

/// <summary>A role of a building that creates bots.</summary>
public interface IBotCreator
{
    Observable<CharacterView> OnAddBot { get; }

    /// <summary>Returns the bots in the order of their creation.</summary>
    IReadOnlyList<CharacterView> GetBots();
}

/// <summary>
/// Base of the roles that create bots. When the level starts and whenever the building gets another level, it requests the missing bots.
/// </summary>
public abstract class BotCreator<TSelf, TComponent> : Role<TSelf, TComponent>, IBotCreator
    where TSelf : BotCreator<TSelf, TComponent> where TComponent : DataComponent<TSelf>, new()
{
    private readonly List<CharacterView> _bots = [];
    private readonly Subject<CharacterView> _onAddBot = new();
    private ICharactersController _characters = null!;
    private IBuildingsProvider _buildings = null!;
    private SignalBus _signals = null!;

    /// <summary>Number of requested bots. It includes those not created yet, so that two quick level-ups don't request them twice.</summary>
    private int _requested;

    public Observable<CharacterView> OnAddBot => _onAddBot;
    protected BuildingView Building => Entity.Building;
    protected Log Log { get; private set; } = null!;

    public void Construct(ICharactersController characters, IBuildingsProvider buildings, SignalBus signals, Log log)
        => (_characters, _buildings, _signals, Log) = (characters, buildings, signals, log);

    public IReadOnlyList<CharacterView> GetBots() => _bots;

    protected override void Init()
    {
        base.Init();
        _signals.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => Start()).TiedTo(this);
    }

    /// <summary>Returns all bots that belong to the building at a level, those of lower levels first.</summary>
    /// <param name="level">At least 1.</param>
    protected abstract IReadOnlyList<CharacterSpawnData> GetWanted(int level);

    /// <summary>Assigns a new bot to its work.</summary>
    protected abstract void SetUp(CharacterView bot, SceneObject spawnPoint);

    /// <summary>Returns the role of this type from each of the buildings.</summary>
    protected List<T> Find<T>(IReadOnlyList<string> buildingIds) where T : Component
    {
        var found = new List<T>();
        foreach (string id in buildingIds)
        {
            if (_buildings.GetBuildingViewById(id)?.Object.Find<T>(alsoInactive: true) is { } role)
                found.Add(role);
            else
                Log.Error($"[{GetType().Name}] {Object.Name} needs {typeof(T).Name} on the building {id}, which has none");
        }
        return found;
    }

    private void Start()
    {
        RequestMissing();
        Building.OnLevelChange.Subscribe(_ => RequestMissing()).TiedTo(this);
    }

    private void RequestMissing()
    {
        if (Building.Level == 0)
            return;
        for (var wanted = GetWanted(Building.Level); _requested < wanted.Count; _requested++)
        {
            var (character, point) = (wanted[_requested].Character, wanted[_requested].SpawnPoint ?? Object);
            _characters.SpawnCharacterBot(character, point, bot => Add(bot, point));
        }
    }

    private void Add(CharacterView? bot, SceneObject spawnPoint)
    {
        if (bot is null)
            return;
        SetUp(bot, spawnPoint);
        _bots.Add(bot);
        _onAddBot.OnNext(bot);
    }
}

/// <summary>A bot of a building.</summary>
/// <param name="Character">The id of its kind.</param>
/// <param name="SpawnPoint">Where it appears and lives; the building itself if left out.</param>
public sealed record CharacterSpawnData(string Character, SceneObject? SpawnPoint = null);

/// <summary>All bots of a building at one of its levels. Those of the previous level come first, in the same order.</summary>
public sealed record CharacterSpawnLevelData(params IReadOnlyList<CharacterSpawnData> Bots)
{
    /// <summary>Returns the bots of a level. Levels beyond the list have its last entry.</summary>
    public static IReadOnlyList<CharacterSpawnData> At(IReadOnlyList<CharacterSpawnLevelData> levels, int level)
        => levels.AtLevel(level)?.Bots ?? [];
}
