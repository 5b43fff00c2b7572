using Keepshore.Engine.Animation;
using Keepshore.Engine.Assets;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Characters;

/// <summary>Turns the events in an animator's clips into blows, sounds and effects.</summary>
public sealed class AnimationHelper : Component
{
    public const string VfxPointDeath = "VfxPointDeath";

    /// <summary>Seconds until an effect is removed.</summary>
    public const float VfxLifeTime = 3;

    private readonly Subject<Unit> _onAttackEventFromAnimation = new();
    private readonly Dictionary<string, SceneObject> _partsByName = [];
    private readonly Dictionary<string, string[]> _parameters = [];
    private CharacterView? _characterView;
    private SignalBus? _signals;
    private PoolController _pool = null!;
    private AssetStore _assets = null!;
    private Log _log = null!;

    /// <summary>Fires when the blow of the running clip lands.</summary>
    public Observable<Unit> OnAttackEventFromAnimation => _onAttackEventFromAnimation;

    public Animator Animator { get; private set; } = null!;

    public void Construct(SignalBus signalBus, PoolController poolController, AssetStore assets, Log log)
        => (_signals, _pool, _assets, _log) = (signalBus, poolController, assets, log);

    public void SetCharacterView(CharacterView view) => _characterView = view;

    /// <summary>Returns the length in seconds of the first clip whose name contains this text, or 0 when there is none.</summary>
    public float GetAnimationDurationByContainsValue(string value) => Animator.LengthOf(value);

    /// <summary>Speeds up a clip that takes longer than a blow may take. A shorter clip is never slowed down.</summary>
    /// <param name="attackSpeed">Time from one blow to the next, in seconds.</param>
    public void RecalculateAttackTime(float attackSpeed, string clipName)
    {
        float length = GetAnimationDurationByContainsValue(clipName);
        Animator.SetNumber(CharacterMotions.AttackSpeed, attackSpeed < length ? length / attackSpeed : 1);
    }

    /// <param name="parameters">The name of a part, then "true" to detach the effect from it at once, then "true" to turn the effect as the part is
    /// turned.</param>
    public SceneObject? VfxCreate(ITemplate? template, string parameters)
    {
        string[] parts = _parameters.GetOrAdd(parameters, static all => all.Split(',', StringSplitOptions.TrimEntries));
        return Create(template, GetTransformByName(parts[0]), parts.ElementAtOrDefault(1) == "true", parts.ElementAtOrDefault(2) == "true");
    }

    /// <summary>Creates nothing while the animator is out of sight.</summary>
    public SceneObject? VfxCreate(ITemplate? template, SceneObject? root, bool detachFromParent, bool alignWithParent)
        => Animator.IsSeen ? Create(template, root ?? Object, detachFromParent, alignWithParent) : null;

    /// <summary>Returns the active part of this name, or the whole object when there is none.</summary>
    public SceneObject GetTransformByName(string name)
    {
        if (!_partsByName.TryGetValue(name, out var part))
            _partsByName.Add(name, part = FindActive(Object, name) ?? Object);
        return part;
    }

    /// <summary>Clears the cache of parts by name. Call it after parts were added or removed.</summary>
    public void UpdateCacheTransformByName() => _partsByName.Clear();

    protected override void OnCreated()
    {
        Animator = Object.Require<Animator>();
        Animator.Raised += OnRaised;
    }

    private static SceneObject? FindActive(SceneObject item, string name)
    {
        if (!item.IsActive)
            return null;
        if (item.Name == name)
            return item;
        foreach (var child in item.Children)
        {
            if (FindActive(child, name) is { } found)
                return found;
        }
        return null;
    }

    private void OnRaised(ClipEvent moment)
    {
        if (moment.Name == ClipEvents.Attack)
            _onAttackEventFromAnimation.OnNext(Unit.Default);
        else if (_signals is not null)
            Show(moment, _signals);
    }

    private void Show(ClipEvent moment, SignalBus signals)
    {
        // Of all characters, only the hero's clips make sounds: a crowd's steps would drown everything.
        bool isAudible = _characterView is null or { IsMainPlayer: true };
        if (moment.Name == ClipEvents.Effect && Animator.IsSeen)
            VfxCreate(_assets.Load<ITemplate>(moment.Asset), moment.Text);
        else if (moment.Name == ClipEvents.Sound && isAudible)
            signals.Fire(new SignalPlaySoundFx(_assets.Load<SoundFxData>(moment.Asset), Transform.Position));
        else if (moment.Name == ClipEvents.ResetSound && isAudible)
            signals.Fire(new SignalPlaySoundFxResetSteps(_assets.Load<SoundFxData>(moment.Asset)));
    }

    private SceneObject? Create(ITemplate? template, SceneObject root, bool isDetached, bool isAligned)
    {
        if (template is null)
        {
            _log.Error($"[{nameof(AnimationHelper)}] {Object.Name} has an effect without a template");
            return null;
        }
        var effect = _pool.SpawnSceneObject(template, root, VfxLifeTime);
        if (isDetached)
            effect.SetParent(null, keepWorldPlace: true);
        if (isAligned)
            effect.Transform.Rotation = root.Transform.Rotation;
        return effect;
    }
}
