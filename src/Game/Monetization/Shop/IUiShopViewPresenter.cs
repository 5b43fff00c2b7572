namespace Keepshore.Game.Monetization.Shop;

/// <summary>The window of the shop. Where there is none, nobody is led to it.</summary>
public interface IUiShopViewPresenter
{
    /// <summary>At the place where gems are sold.</summary>
    void OpenGems();
}
