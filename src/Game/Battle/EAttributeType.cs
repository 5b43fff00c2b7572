/*
 * Numbers the attributes that can be changed; None is the default value.
 */
namespace Keepshore.Game.Battle;

public enum EAttributeType
{
    None = 0,
    ObjectDamage = 1,
}
