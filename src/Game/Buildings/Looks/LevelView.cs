using Keepshore.Engine.Animation;
using Keepshore.Game.Characters;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Buildings.Looks;

/// <summary>Shows a building as it looks at its level.</summary>
/// <param name="levels">The levels, starting with the look before construction.</param>
/// <param name="instantiatePrefabsRoots">Parent of the objects created from the levels' templates.</param>
public sealed class LevelView(IReadOnlyList<LevelViewVo> levels, SceneObject instantiatePrefabsRoots) : Component
{
    private readonly Subject<int> _onLevelUpdate = new();
    private List<Animator>? _animators;
    private IServices _services = null!;
    private PoolController _pool = null!;
    private ICharactersController _characters = null!;

    /// <summary>Emits the visible level after each change.</summary>
    public Observable<int> OnLevelUpdate => _onLevelUpdate;

    public int CurrentLevel { get; private set; }

    /// <summary>Whether the old look stays when the level changes, so that the camera can present the new one later.</summary>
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

    /// <summary>Plays an animation if the hero is close enough to notice.</summary>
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

/// <summary>The look of one level. What it shows and hides stays so at higher levels that don't change it.</summary>
public sealed record LevelViewVo
{
    /// <summary>Objects to create for this level. Those of the previous one are removed, unless they are listed here too.</summary>
    public IReadOnlyList<Template<SceneObject>> instantiatePrefabs { get; init; } = [];

    public IReadOnlyList<SceneObject> showGeometry { get; init; } = [];
    public IReadOnlyList<SceneObject> hideGeometry { get; init; } = [];
}
