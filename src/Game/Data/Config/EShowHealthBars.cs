/*
 * Offers three choices for when health bars show, numbered explicitly.
 */
namespace Keepshore.Game.Data.Config;

public enum EShowHealthBars
{
    Always = 0,
    Never = 1,
    HealthNotFull = 2,
}
