using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Inventory;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Battle.Islands;

/// <summary>A window that ends a battle.</summary>
public abstract class UiBattleResultBase : UiViewCanvasGroup
{
    public required UiBattleResult Result { get; init; }
}

public sealed class UiVictoryView : UiBattleResultBase;

public sealed class UiDefeatView : UiBattleResultBase;

/// <summary>What both windows show: stars, experience, rewards, and the ways out.</summary>
public sealed class UiBattleResult : UiView
{
    /// <summary>The id of the currency of which the larger reward speaks.</summary>
    public string priorityRewardCurrency { get; init; } = GameConfig.REGULAR_COINS;

    /// <summary>Takes the reward as it is.</summary>
    public required Button buttonClose { get; init; }

    public required UiLargerRewardView larger { get; init; }

    public required UiCollection<SlotItemView> collectionSlotInventoryCells { get; init; }

    public required UiCollection<SlotItemCurrencyView> collectionSlotCurrencyView { get; init; }

    /// <summary>Bears both lists; hidden when there is nothing to count.</summary>
    public required SceneObject rewardsRoot { get; init; }

    /// <summary>Says in a few words what has happened.</summary>
    public required Label textOutcome { get; init; }

    public required UiStarsView starsView { get; init; }

    public required UiXpGainView xpView { get; init; }

    // Seconds after the window opens, and from one reward to the next.

    public float spawnResourcesDelay { get; init; } = .5f;

    public float spawnResourceItemDelay { get; init; } = .2f;

    public float showButtonCloseDelay { get; init; } = 2;

    public float showXpDelay { get; init; } = .5f;
}
