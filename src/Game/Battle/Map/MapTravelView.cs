using Keepshore.Engine.Animation;
using Keepshore.Engine.Cameras;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Data;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Battle.Map;

/// <summary>The islands as a row of castles in the world, with their own camera. Not used so far: the player's map is <see cref="UiMap2DView"/>.</summary>
public sealed class MapTravelView : Component
{
    private const int CastlesPerView = 6;
    private const float ViewSpacing = 300, EffectTime = 2, BorderTime = 1;

    private IGameDataController _data = null!;
    private PoolController _pool = null!;
    private TweenSystem _tweens = null!;
    private Vector3 _startPosition;

    public required VirtualCamera cameraMap { get; init; }

    /// <summary>Holds the castles in order. The first one is the player's own; the castle of island 0 follows it.</summary>
    public required SceneObject castlesRoot { get; init; }

    public ITemplate? fxActivate { get; init; }

    public void Construct(IGameDataController data, PoolController pool, TweenSystem tweens) => (_data, _pool, _tweens) = (data, pool, tweens);

    /// <summary>Shows all castles as they are when this island is the next to conquer.</summary>
    /// <returns>The castle of that island.</returns>
    public CastleMapView ActivateCastle(int index, bool showIndicator)
    {
        int count = castlesRoot.Children.Count, target = index + 1;
        // After the last castle the row starts again, behind the player's own castle at index 0.
        if (target >= count)
            target = target % count + 1;
        // Skipping the player's own castle can lead past the end again.
        if (target == count)
            target = 1;
        SetCameraPosition(target);
        foreach (var (i, child) in castlesRoot.Children.Index())
        {
            var castle = child.Require<CastleMapView>();
            ActivateCastleCanvas(castle, show: i == target && showIndicator);
            ActivateCastleBorder(castle, isActive: i == target);
            ActivateCastlePlayerView(castle, isActive: i < target, showStarsAnimation: false);
        }
        return castlesRoot.Children[target].Require<CastleMapView>();
    }

    public void SetCameraPosition(int castleIndex)
        => cameraMap.Transform.Position = _startPosition + Vector3.UnitZ * (castleIndex / CastlesPerView * ViewSpacing);

    public void ActivateCastleCanvas(CastleMapView castle, bool show) => castle.canvasSelectRoot?.IsActive = show;

    public void ActivateCastleBorder(CastleMapView castle, bool isActive) => castle.borderRoot?.IsActive = isActive;

    public void ActivateCastlePlayerView(CastleMapView castle, bool isActive, bool showStarsAnimation)
    {
        castle.playerView?.IsActive = isActive;
        castle.enemyView?.IsActive = !isActive;
        if (isActive)
            ShowStars(castle, castle.Object.SiblingIndex - 1, showStarsAnimation);
        else
            castle.stars?.Hide();
    }

    public void ShowStars(CastleMapView castle, int levelIndex, bool showStarsAnimation)
    {
        castle.stars?.Hide();
        if (castle.stars is null || !_data.CurrentGameData.CompleteLevelStarsCount.TryGetValue(levelIndex, out int count))
            return;
        castle.stars.Show(true);
        castle.stars.Transform.Rotation = cameraMap.Transform.Rotation;
        castle.stars.SetStarsCount(count, showStarsAnimation);
    }

    public void PlayFxActivate(SceneObject root) => _pool.SpawnSceneObject(fxActivate, root, EffectTime);

    /// <summary>Shows the capture of an island.</summary>
    public void ShowMapExpandBorder(int levelIndex, Action? complete)
    {
        var castle = ActivateCastle(levelIndex, showIndicator: false);
        PlayFxActivate(castle.Object);
        castle.Object.Find<Animator>()?.SetTrigger("castleUpdate");
        ActivateCastlePlayerView(castle, isActive: true, showStarsAnimation: true);
        if (castle.borderRoot is not { } border)
        {
            complete?.Invoke();
            return;
        }
        _tweens.Punch(border, .1f, BorderTime).TiedTo(this);
        _tweens.RealDelay(BorderTime + 1, () => complete?.Invoke()).TiedTo(this);
    }

    protected override void OnCreated() => _startPosition = cameraMap.Transform.Position;

    public sealed class Factory(IServices services, Template<MapTravelView> template)
    {
        public MapTravelView Create(SceneObject? parent = null) => services.Copy(template, parent);
    }
}

/// <summary>One castle in the row. Each of its parts is optional.</summary>
public sealed class CastleMapView : Component
{
    public SceneObject? enemyView { get; init; }
    public SceneObject? playerView { get; init; }
    public SceneObject? canvasSelectRoot { get; init; }
    public SceneObject? borderRoot { get; init; }
    public UiStarsView? stars { get; init; }
}
