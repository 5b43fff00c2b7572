/*
 * Identifies a buff in table, save and asset key, so renaming a member changes its key.
 */
namespace Keepshore.Game.Battle;

public enum EBuffType : ushort
{
    None = 0,
    IncreaseObjectDamage = 1,
}
