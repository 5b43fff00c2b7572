using Keepshore.Engine.Canvases;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Workers;

/// <summary>Shows over a bot which good it looks for in vain.</summary>
public sealed class UiStockErrorView(Image icon) : UiView
{
    /// <param name="missing">None when all is well.</param>
    public void Set(CurrencyData? missing)
    {
        icon.Picture = missing?.icon;
        if (IsShow() != missing is not null)
            Show(missing is not null);
    }
}

/// <summary>Says over a bot that there is no room for what it brings.</summary>
public sealed class UiStorageErrorView : UiView
{
    public void Set(bool isFull)
    {
        if (IsShow() != isFull)
            Show(isFull);
    }
}
