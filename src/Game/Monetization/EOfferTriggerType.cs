/*
 * Kind of event that triggers an offer; unset fields mean BuildingLevel.
 */
namespace Keepshore.Game.Monetization;

public enum EOfferTriggerType : byte
{
    BuildingLevel = 0,
    MissionComplete = 1,
}
