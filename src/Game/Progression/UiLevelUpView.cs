using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Progression;

/// <summary>A new level of the player: what it opens, and its reward.</summary>
public sealed class UiLevelUpView : UiViewCanvasGroup
{
    public required Label textLevel { get; init; }

    public required UiCollection<UiLevelUpUnlockedGenericUpgradeItem> collectionLevelUpUnlockedGenericUpgradeItem { get; init; }

    public required UiCurrencyViewBase rewardUiCurrencyViewBase { get; init; }

    /// <summary>Takes the reward as it is, or only closes.</summary>
    public required Button buttonContinue { get; init; }

    public required Label textButtonContinueCaption { get; init; }

    /// <summary>Takes a larger reward for a ticket.</summary>
    public required Button buttonTickets { get; init; }

    public required Label textButtonTicketsCaption { get; init; }

    public required UiCurrencyViewBase currencyViewButtonTickets { get; init; }
}
