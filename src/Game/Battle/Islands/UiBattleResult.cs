using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Inventory;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Battle.Islands;

/// <summary>A window that shows the result of a battle.</summary>
public abstract class UiBattleResultBase : UiViewCanvasGroup
{
    public required UiBattleResult Result { get; init; }
}

public sealed class UiVictoryView : UiBattleResultBase;

public sealed class UiDefeatView : UiBattleResultBase;

/// <summary>The common part of the windows for victory and defeat: stars, experience, rewards and buttons.</summary>
public sealed class UiBattleResult : UiView
{
    /// <summary>Id of the currency whose amount is shown with the offer of a larger reward. If the reward lacks it, its first currency is shown.</summary>
    public string priorityRewardCurrency { get; init; } = GameConfig.REGULAR_COINS;

    /// <summary>
    /// Holds all buttons. The player sees his reward before he can take it, and the one that costs a ticket never looks like the only way on.
    /// </summary>
    public required SceneObject buttons { get; init; }

    /// <summary>Takes the reward as it is.</summary>
    public required Button buttonClose { get; init; }

    public required UiLargerRewardView largerReward { get; init; }
    public required UiCollection<SlotItemView> collectionSlotInventoryCells { get; init; }
    public required UiCollection<SlotItemCurrencyView> collectionSlotCurrencyView { get; init; }

    /// <summary>Holds both lists; hidden if they are empty.</summary>
    public required SceneObject rewardsRoot { get; init; }

    /// <summary>A short description of the outcome.</summary>
    public required Label textOutcome { get; init; }

    public required UiStarsView starsView { get; init; }
    public required UiXpGainView xpView { get; init; }

    /// <summary>Seconds between two rewards.</summary>
    public float spawnResourceItemDelay { get; init; } = .2f;

    // Seconds after the window opens.

    public float spawnResourcesDelay { get; init; } = .5f;
    public float showButtonCloseDelay { get; init; } = 2;
    public float showXpDelay { get; init; } = .5f;
}
