/*
 * Period of an offer, whose single value is also the default.
 */
namespace Keepshore.Game.Monetization;

public enum EOfferPeriodType : byte
{
    OneTime = 0,
}
