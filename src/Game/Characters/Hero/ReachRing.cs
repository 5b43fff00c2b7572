using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters.Hero;

/// <summary>
/// Shows on a journey how far the hero's weapon reaches, while enemies or their buildings are near but he reaches none of them. Otherwise the player wouldn't
/// know why he only stands there.
/// </summary>
/// <param name="ring">Its line is drawn at the reach.</param>
public sealed class ReachRing(BlobShadow ring) : Component
{
    /// <summary>Distance at which enemies count as near, in metres.</summary>
    private const float NearDistance = 8;

    /// <summary>Interval between two searches, in frames of 1/30 second.</summary>
    private const int SearchInterval = 8;

    /// <summary>Seconds in which the ring appears, and in which it vanishes. It appears slowly, since fighters come and go in a crowd.</summary>
    private const float AppearTime = .9f, VanishTime = .2f;

    private ICharactersController _characters = null!;
    private ITargetBuildingProvider _buildings = null!;
    private Clock _clock = null!;
    private Colour _colour;
    private bool _isNeeded;
    private float _share;

    public void Construct(ICharactersController characters, ITargetBuildingProvider buildings, ISceneController scenes, Clock clock)
    {
        (_characters, _buildings) = (characters, buildings);
        _clock = clock;
        Object.IsActive = scenes.IsTravelLevel;
        _colour = ring.Line;
        ring.IsEnabled = false;
    }

    protected override void OnUpdate()
    {
        if (_clock.Every(SearchInterval))
            _isNeeded = IsNeeded();
        float share = Math.Clamp(_share + (_isNeeded ? _clock.Delta / AppearTime : -_clock.Delta / VanishTime), 0, 1);
        if (share == _share)
            return;
        _share = share;
        ring.IsEnabled = share > 0;
        ring.Line = _colour.WithAlpha(_colour.A / 255f * share);
    }

    private bool IsNeeded()
    {
        if (_characters.PlayerMain is not { CanBattle: true, IsDeath: false } hero || Object.Parent != hero.Object)
            return false;
        float reach = hero.Blackboard.AttackDistance.Value, nearest = float.MaxValue;
        ring.Radius = reach / BlobShadow.RingSize;
        var (place, enemies, buildings) = (hero.Transform.Position, _characters.Enemies, _buildings.GetEnemyTarget(isEnemy: true));
        for (int i = 0; i < enemies.Count; i++)
        {
            if (!enemies[i].IsTowerCharacter && enemies[i].CanBeAttacked())
                nearest = MathF.Min(nearest, enemies[i].Transform.Position.FlatDistanceTo(place));
        }
        for (int i = 0; i < buildings.Count; i++)
            nearest = MathF.Min(nearest, buildings[i].Transform.Position.FlatDistanceTo(place) - buildings[i].AttackDistanceOffset);
        return nearest > reach && nearest < NearDistance;
    }
}
