using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Characters.Workers;

/// <summary>A building's role that brings bots.</summary>
public interface IBotCreator
{
    Observable<CharacterView> OnAddBot { get; }

    /// <summary>In the order in which they came.</summary>
    IReadOnlyList<CharacterView> GetBots();
}

/// <summary>
/// Base of the roles that bring bots. When the level starts and whenever the building has another level, it asks for those who are
/// missing. They are at work when the player sees the level, and come one by one later.
/// </summary>
public abstract class BotCreator<TSelf, TComponent> : Role<TSelf, TComponent>, IBotCreator
    where TSelf : BotCreator<TSelf, TComponent> where TComponent : DataComponent<TSelf>, new()
{
    private readonly List<CharacterView> _bots = [];
    private readonly Subject<CharacterView> _onAddBot = new();
    private ICharactersController _characters = null!;
    private IBuildingsProvider _buildings = null!;
    private SignalBus _signals = null!;
    private Log _log = null!;

    /// <summary>Those on their way count too, or two levels in a row would bring them twice.</summary>
    private int _requested;

    public Observable<CharacterView> OnAddBot => _onAddBot;

    protected BuildingView Building => Entity.BuildingView.BuildingView;

    public void Construct(ICharactersController characters, IBuildingsProvider buildings, SignalBus signals, Log log)
        => (_characters, _buildings, _signals, _log) = (characters, buildings, signals, log);

    public IReadOnlyList<CharacterView> GetBots() => _bots;

    /// <summary>How many belong to the building at a level.</summary>
    public long GetCount(int level) => GetWanted(level).Count;

    protected override void Init()
    {
        base.Init();
        _signals.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => Start()).TiedTo(this);
    }

    /// <summary>Everybody who belongs to the building at a level, those of lower levels first.</summary>
    /// <param name="level">At least 1.</param>
    protected abstract IReadOnlyList<CharacterSpawnData> GetWanted(int level);

    /// <summary>Tells a new bot what it is here for.</summary>
    protected abstract void SetUp(CharacterView bot, SceneObject spawnPoint);

    /// <summary>Parts of other buildings, which are named by their ids.</summary>
    protected List<T> Find<T>(IReadOnlyList<string> buildingIds) where T : Component
    {
        var found = new List<T>();
        foreach (string id in buildingIds)
        {
            if (_buildings.GetBuildingViewById(id)?.Object.Find<T>(alsoInactive: true) is { } role)
                found.Add(role);
            else
                _log.Error($"[{GetType().Name}] {Object.Name} needs {typeof(T).Name} of {id}");
        }
        return found;
    }

    private void Start()
    {
        RequestMissing(isAtWork: true);
        Building.OnLevelChange.Subscribe(_ => RequestMissing(isAtWork: false)).TiedTo(this);
    }

    private void RequestMissing(bool isAtWork)
    {
        if (Building.Level == 0)
            return;
        for (var wanted = GetWanted(Building.Level); _requested < wanted.Count; _requested++)
        {
            var (character, point) = (wanted[_requested].Character, wanted[_requested].SpawnPoint ?? Object);
            _characters.SpawnCharacterBot(character, point, bot => Add(bot, point), isAtWork);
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
/// <param name="SpawnPoint">Where it comes from and is at home: the building when nothing is said.</param>
public sealed record CharacterSpawnData(string Character, SceneObject? SpawnPoint = null);

/// <summary>All bots of a building at one of its levels. Those of the level before stand first, in the same order.</summary>
public sealed record CharacterSpawnLevelData(params IReadOnlyList<CharacterSpawnData> Bots)
{
    /// <summary>Levels beyond the list have its last entry.</summary>
    public static IReadOnlyList<CharacterSpawnData> At(IReadOnlyList<CharacterSpawnLevelData> levels, int level)
        => levels.AtLevel(level)?.Bots ?? [];
}
