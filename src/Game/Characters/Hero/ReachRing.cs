using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters.Hero;

/// <summary>
/// Shows how far the hero's weapon or tool reaches, while enemies, their buildings or, at home, something to work at are near but he reaches none of them.
/// Otherwise the player wouldn't know why he only stands there.
/// </summary>
/// <param name="ring">Its line is drawn where the edge of a target has to be.</param>
public sealed class ReachRing(BlobShadow ring) : Component
{
    /// <summary>Distance at which enemies count as near, in metres.</summary>
    private const float NearDistance = 8;

    /// <summary>Maximum distance from his reach to something to work at that counts as near, in metres: a step.</summary>
    private const float StepDistance = 1.5f;

    /// <summary>
    /// Distance by which the line is drawn within the reach, in metres: for fighters, and for the crowns of trees. The middle of a target has to be in reach,
    /// and the player sees its edge touch the line.
    /// </summary>
    private const float TargetRadius = .5f, CrownRadius = 1.1f;

    /// <summary>The part of his full speed up to which he counts as resting.</summary>
    private const float MaxSpeed = .01f;

    /// <summary>Interval between two searches, in frames of 1/30 second.</summary>
    private const int SearchInterval = 8;

    /// <summary>Seconds in which the ring appears, and in which it vanishes. It appears slowly, since fighters come and go in a crowd.</summary>
    private const float AppearTime = .9f, VanishTime = .2f;

    private ICharactersController _characters = null!;
    private ITargetBuildingProvider _buildings = null!;
    private Clock _clock = null!;
    private LiveSet<CollectedResource> _resources = null!;
    private Colour _colour;
    private bool _isTravelLevel;
    private bool _isNeeded;
    private float _share;

    public void Construct(ICharactersController characters, ITargetBuildingProvider buildings, ISceneController scenes, Clock clock)
    {
        (_characters, _buildings) = (characters, buildings);
        (_clock, _resources, _isTravelLevel) = (clock, Scene.Live<CollectedResource>(), scenes.IsTravelLevel);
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
        => _characters.PlayerMain is { IsDeath: false } hero && Object.Parent == hero.Object && (_isTravelLevel ? IsBesideFight(hero) : IsBesideWork(hero));

    private bool IsBesideFight(CharacterView hero)
    {
        if (!hero.CanBattle)
            return false;
        float reach = hero.Blackboard.AttackDistance.Value, nearest = float.MaxValue;
        Draw(reach - TargetRadius);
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

    private bool IsBesideWork(CharacterView hero)
    {
        if (hero.CurrentNormalizedSpeed > MaxSpeed || hero.TriggerZone is not null || hero.Blackboard.ResourceObject.Present is not null)
            return false;
        float reach = hero.Blackboard.CollectDistance.Value;
        Draw(reach - CrownRadius);
        foreach (var resource in _resources)
        {
            if (resource.CanCollect && resource.Transform.Position.FlatDistanceTo(hero.Transform.Position) < reach + StepDistance && hero.CanWorkAt(resource))
                return true;
        }
        return false;
    }

    private void Draw(float radius) => ring.Radius = radius / BlobShadow.RingSize;
}
