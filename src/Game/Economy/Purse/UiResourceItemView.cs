using Keepshore.Engine.Canvases;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Purse;

/// <summary>How much the player has of one currency.</summary>
public sealed class UiResourceItemView : UiView
{
    public required Image imageIcon;
    public required Label textAmount;

    /// <summary>What is shown.</summary>
    public long Amount { get; set; }

    public string CurrencyId { get; set; } = "";

    /// <summary>The player has had some of it, so it stays seen.</summary>
    public bool HasSetValueNotZero { get; set; }

    public bool IsImportant { get; set; }
}
