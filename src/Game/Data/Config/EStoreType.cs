/*
 * Tells three app stores apart by explicit numbers from 0.
 */
namespace Keepshore.Game.Data.Config;

public enum EStoreType
{
    AppleAppStore = 0,
    GooglePlay = 1,
    Amazon = 2,
}
