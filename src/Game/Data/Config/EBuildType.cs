/*
 * Tells two kinds of build apart by explicit numbers, 0 and 1.
 */
namespace Keepshore.Game.Data.Config;

public enum EBuildType
{
    Debug = 0,
    Release = 1,
}
