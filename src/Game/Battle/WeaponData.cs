using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Battle;

/// <summary>One kind of weapon or tool: its model and how it is wielded.</summary>
public sealed class WeaponData(string id)
{
    /// <summary>Weapons that may stand in for this one.</summary>
    public List<WeaponData> WeaponDataVariant = [];
    public Picture? Icon;
    public Template<SceneObject>? WeaponView;

    /// <summary>The trigger and the clip of its attack; the clip's length times the blow.</summary>
    public string AnimationTrigger = "", AnimationClipName = "";

    /// <summary>Factors on its holder's seconds a blow and on his damage.</summary>
    public float SpeedAnimationModifier = 1, AdditionalAttackModifier = 1;
    public string TriggerShow = "weaponShow", TriggerHide = "weaponHide";

    /// <summary>The reach of its holder; 0 leaves him his own.</summary>
    public float OverrideAttackDistance;

    public string Id => id;

    public override string ToString() => id;
}
