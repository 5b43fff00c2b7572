using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>A stat of the hero or of an item.</summary>
public sealed class UiStatNumber : UiView
{
    /// <summary>The stat that is shown. In the window of an item, it depends on the item.</summary>
    public EUpgradeSequenceType Stat { get; set; }

    public required Label text { get; init; }

    public void Write(float value) => text.Text = Stat.Format(value);
}
