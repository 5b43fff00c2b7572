using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>The small window of a building that is not paid in its zone.</summary>
public interface IUiButtonsUpgradeViewPresenter
{
    /// <param name="hasUpgradeBeforeOpen">It shows the next level after one was bought.</param>
    void Open(GameEntity entity, bool hasUpgradeBeforeOpen);

    void Close();
}
