using System.Numerics;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Data;
using Keepshore.Game.Shell.Pools;

namespace Keepshore.Game.Battle.Map;

/// <summary>The journey as a row of castles that stand in the world, with a camera of its own.</summary>
public sealed class MapTravelView : Component
{
    private const int CastlesInSight = 6;
    private const float ToNextSight = 300, EffectTime = 2, BorderTime = 1;

    private IGameDataController _data = null!;
    private PoolController _pool = null!;
    private TweenSystem _tweens = null!;
    private Vector3 _startPosition;

    public required VirtualCamera cameraMap { get; init; }

    /// <summary>Bears the castles in order. The first one stands before the first island: it is the player's own.</summary>
    public required SceneObject castlesRoot { get; init; }

    public ITemplate? fxActivate { get; init; }

    public void Construct(IGameDataController data, PoolController pool, TweenSystem tweens) => (_data, _pool, _tweens) = (data, pool, tweens);

    /// <summary>Shows all castles as they are while the player stands before an island.</summary>
    /// <returns>The castle of that island.</returns>
    public CastleMapView ActivateCastle(int index, bool showIndicator)
    {
        int count = castlesRoot.Children.Count, target = index + 1;
        if (target >= count)
            target = target % count + 1;
        // Behind the last one the row begins again.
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

    public void SetCameraPosition(int index) => cameraMap.Transform.Position = _startPosition + Vector3.UnitZ * (index / CastlesInSight * ToNextSight);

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
        if (castle.stars is null || _data.CurrentGameData.CompleteLevelStarsCount?.TryGetValue(levelIndex, out int count) != true)
            return;
        castle.stars.Show(true);
        castle.stars.Transform.Rotation = cameraMap.Transform.Rotation;
        castle.stars.SetStarsCount(count, showStarsAnimation);
    }

    public void PlayFxActivate(SceneObject root) => _pool.SpawnSceneObject(fxActivate, root, EffectTime);

    /// <summary>Shows that an island has become the player's.</summary>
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

    public sealed class Factory(IServices services, Template<MapTravelView> template) : TemplateFactory<MapTravelView>(services, template);
}

/// <summary>One castle in the row. It may lack any of its parts.</summary>
public sealed class CastleMapView : Component
{
    public SceneObject? enemyView { get; init; }

    public SceneObject? playerView { get; init; }

    public SceneObject? canvasSelectRoot { get; init; }

    public SceneObject? borderRoot { get; init; }

    public UiStarsView? stars { get; init; }
}
