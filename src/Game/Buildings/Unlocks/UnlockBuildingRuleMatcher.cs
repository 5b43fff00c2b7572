/*
 * Grants a building unless some rule refuses; the first refusal ends the check, and an empty list
 * grants it.
 */
namespace Keepshore.Game.Buildings.Unlocks;

/// <inheritdoc cref="IUnlockBuildingRuleMatcher"/>
public sealed class UnlockBuildingRuleMatcher(IReadOnlyList<IUnlockBuildingRule> rules) : IUnlockBuildingRuleMatcher
{
    public bool IsUnlocked(BuildingView building) => rules.All(rule => rule.Match(building));
}
