using Keepshore.Engine.Animation;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Shell.Pools;
using R3;

namespace Keepshore.Game.Buildings.Looks;

/// <summary>The look of a building at each of its levels. A level states only what it changes.</summary>
/// <param name="levels">From the unbuilt look on.</param>
/// <param name="instantiatePrefabsRoots">Bears the copies of the level's templates.</param>
public sealed class LevelView(IReadOnlyList<LevelViewVo> levels, SceneObject instantiatePrefabsRoots) : Component
{
    private readonly Subject<int> _onLevelUpdate = new();
    private List<Animator>? _animators;
    private IServices _services = null!;
    private PoolController _pool = null!;
    private ICharactersController _characters = null!;

    /// <summary>The level shown, after each change.</summary>
    public Observable<int> OnLevelUpdate => _onLevelUpdate;

    public int LevelsCount => levels.Count;

    public int CurrentLevel { get; private set; }

    /// <summary>The look waits while the level goes on: the player shall see the change.</summary>
    public bool IsHeld { get; set; }

    public void Construct(IServices services, PoolController pool, ICharactersController characters)
        => (_services, _pool, _characters) = (services, pool, characters);

    public void SetLevel(int value)
    {
        CurrentLevel = Math.Min(value, levels.Count - 1);
        if (!IsHeld)
            ShowLevels();
    }

    public void ShowLevels()
    {
        for (int i = 0; i <= CurrentLevel; i++)
        {
            Show(levels[i].hideGeometry, false);
            Show(levels[i].showGeometry, true);
        }
        ExchangeCopies(levels[CurrentLevel].instantiatePrefabs);
        _animators = null;
        _onLevelUpdate.OnNext(CurrentLevel);
    }

    /// <summary>Only for a hero who is near enough to notice.</summary>
    public void SetAnimationTriggerForAllRootInLevels(string trigger)
    {
        if (_characters.CheckPlayerMainDistancePosition(Transform.Position))
            SetAnimationTrigger(trigger);
    }

    public void SetAnimationTrigger(string trigger)
    {
        foreach (var animator in _animators ??= Object.FindAll<Animator>())
            animator.SetTrigger(trigger);
    }

    private static void Show(IReadOnlyList<SceneObject> geometry, bool value)
    {
        foreach (var item in geometry)
            item.IsActive = value;
    }

    private void ExchangeCopies(IReadOnlyList<Template<SceneObject>> templates)
    {
        foreach (var copy in instantiatePrefabsRoots.Children.Where(copy => templates.All(template => template.Name != copy.Name)).ToArray())
        {
            _pool.ClearPoolObjects(copy);
            copy.Destroy();
        }
        foreach (var template in templates)
        {
            if (instantiatePrefabsRoots.Children.All(copy => copy.Name != template.Name))
                _services.Copy(template, instantiatePrefabsRoots);
        }
    }
}

/// <summary>What one level of a look changes against the levels below it.</summary>
public sealed record LevelViewVo
{
    /// <summary>Stand there at this level and no other.</summary>
    public IReadOnlyList<Template<SceneObject>> instantiatePrefabs { get; init; } = [];

    public IReadOnlyList<SceneObject> showGeometry { get; init; } = [];

    public IReadOnlyList<SceneObject> hideGeometry { get; init; } = [];
}
