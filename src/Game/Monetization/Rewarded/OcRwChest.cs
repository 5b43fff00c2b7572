using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>A chest that appears for a limited time. When the hero stops beside it, the player is offered its contents.</summary>
/// <param name="spawnPoints">Positions where it can appear.</param>
public sealed class OcRwChest(EFeatureUnlockType featureType, IReadOnlyList<Vector3> spawnPoints) : Role<OcRwChest, RwChestComponent>
{
    /// <summary>Durations of the animations, in seconds.</summary>
    private const float AppearTime = .45f, DisappearTime = .25f;

    private TweenSystem _tweens = null!;
    private Tween _change;

    /// <summary>Kind of chest: one with currency, or one with a harvest boost.</summary>
    public EFeatureUnlockType FeatureType => featureType;

    public IReadOnlyList<Vector3> SpawnPoints => spawnPoints;
    public required TriggerZone ActivateTriggerZone { get; init; }

    /// <summary>Shows how long the chest stays.</summary>
    public required AProgressView Stay { get; init; }

    public string Guid => Object.Require<MapGuid>().Guid;
    public bool IsShown { get; private set; }

    /// <summary>The currency in the chest, counted when it appears; null in a chest with a boost.</summary>
    public CurrencyAmount? Reward { get; set; }

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    public void Appear(Vector3 place)
    {
        IsShown = Object.IsActive = true;
        Transform.Position = place;
        Transform.LocalScale = new Vector3(.01f);
        ActivateTriggerZone.SetFirstActivate();
        ActivateTriggerZone.ShowSimple(true);
        _change.Kill();
        _change = _tweens.Scale(this, 1, AppearTime).Ease(Eases.OutBack).TiedTo(this);
    }

    public void Disappear()
    {
        IsShown = false;
        ActivateTriggerZone.ShowSimple(false);
        _change.Kill();
        _change = _tweens.Scale(this, .01f, DisappearTime).Ease(Eases.InQuad).TiedTo(this).Then(() => Object.IsActive = false);
    }
}

[Game(37)]
public sealed class RwChestComponent : DataComponent<OcRwChest>;
