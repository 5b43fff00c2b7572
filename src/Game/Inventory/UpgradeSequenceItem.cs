using Keepshore.Game.Economy;

namespace Keepshore.Game.Inventory;

/// <summary>One level of an upgrade track.</summary>
/// <param name="upgradeTime">In seconds; 0 is at once.</param>
public sealed class UpgradeSequenceItem(float value, IReadOnlyList<CurrencyAmount> price, int requiredPlayerLevel = 0, int upgradeTime = 0)
{
    public float Value => value;

    public IReadOnlyList<CurrencyAmount> Price => price;

    public int RequiredPlayerLevel => requiredPlayerLevel;

    public int UpgradeTime => upgradeTime;
}
