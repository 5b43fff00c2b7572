using Keepshore.Game.Data;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Goods.Workers;

/// <summary>A sign over a bot that shows which good it can't find.</summary>
public sealed class UiStockErrorView(Image icon) : UiView
{
    /// <param name="missing">Null when nothing is missing.</param>
    public void Set(CurrencyData? missing)
    {
        icon.Picture = missing?.icon;
        if (IsShow() != missing is not null)
            Show(missing is not null);
    }
}

/// <summary>A sign over a bot, shown when there is no room for goods where it unloads.</summary>
public sealed class UiStorageErrorView : UiView
{
    public void Set(bool isFull)
    {
        if (IsShow() != isFull)
            Show(isFull);
    }
}
