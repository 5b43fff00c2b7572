using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;

namespace Keepshore.Game.Battle.Weapons;

/// <summary>One kind of weapon or tool: its model and how it is wielded.</summary>
public sealed record WeaponData(string Id)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "Game/Weapons";

    /// <summary>Weapons that may stand in for this one.</summary>
    public List<WeaponData> WeaponDataVariant = [];
    public Picture? Icon;

    /// <summary>Without a model it is there and not seen.</summary>
    public Template<WeaponView>? WeaponView;
    public IAttackSettings? AttackSettings;

    /// <summary>The trigger and the clip of its attack; the clip's length times the blow.</summary>
    public string AnimationTrigger = "", AnimationClipName = "";

    /// <summary>Factors on its holder's seconds a blow and on his damage.</summary>
    public float SpeedAnimationModifier = 1, AdditionalAttackModifier = 1;
    public string TriggerShow = "weaponShow", TriggerHide = "weaponHide";

    /// <summary>A layer of its holder's animator that plays while it is out, if any.</summary>
    public string OverrideLayerWeightName = "";
    public float OverrideLayerWeight;

    /// <summary>The reach of its holder; 0 leaves him his own.</summary>
    public float OverrideAttackDistance;

    /// <summary>The same with blows of its own, so that somebody alone can hold it.</summary>
    public WeaponData Copy() => this with { AttackSettings = AttackSettings?.Copy() };

    public override string ToString() => Id;
}

/// <summary>The model of a weapon in somebody's hand.</summary>
public sealed class WeaponView : Component
{
    public Animator? Animator { get; private set; }

    /// <summary>Its own, so that its blows are nobody else's.</summary>
    public WeaponData WeaponData { get; private set; } = null!;

    public WeaponSelectorData WeaponSelectorData { get; private set; } = null!;

    public void SetData(WeaponData weaponData, WeaponSelectorData weaponSelectorData) => (WeaponData, WeaponSelectorData) = (weaponData, weaponSelectorData);

    protected override void OnCreated() => Animator = Object.Find<Animator>();
}
