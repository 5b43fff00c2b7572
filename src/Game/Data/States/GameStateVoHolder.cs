using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data.States;

/// <summary>Provides parts of the save once the level has received it.</summary>
public interface IGameStateVoHolder
{
    /// <summary>Raised when the level has received the save; late subscribers are notified at once.</summary>
    Observable<Unit> OnInit { get; }

    /// <summary>Requests a write of the save.</summary>
    void SetDirty();
}

/// <summary>Provides the part of the save with the orders.</summary>
public interface IMarketOrdersStateVoHolder : IGameStateVoHolder
{
    MarketOrdersStateVo MarketOrders { get; }
}

/// <summary>Provides the parts of the save with the offers.</summary>
public interface IOfferStateVoHolder : IGameStateVoHolder
{
    List<OfferStateVo> Offers { get; }

    List<PurchasedOfferStateVo> PurchasedOffers { get; }
}

/// <summary>Provides the part of the save with the purchases.</summary>
public interface IPurchaseStateVoHolder : IGameStateVoHolder
{
    List<string> PurchasedProductIds { get; }
}

/// <inheritdoc cref="IGameStateVoHolder"/>
public sealed class GameStateVoHolder(IGameDataController data, Lifetime lifetime)
    : IOfferStateVoHolder, IPurchaseStateVoHolder, IMarketOrdersStateVoHolder, IInitializable
{
    private readonly Subject<Unit> _onInit = new();
    private bool _initialized;

    public Observable<Unit> OnInit => _initialized ? Observable.Return(Unit.Default) : _onInit;
    public List<OfferStateVo> Offers => data.CurrentGameData.Offers;
    public List<PurchasedOfferStateVo> PurchasedOffers => data.CurrentGameData.PurchasedOffers;
    public List<string> PurchasedProductIds => data.CurrentGameData.PurchasesProductId;
    public MarketOrdersStateVo MarketOrders => data.CurrentGameData.MarketOrders;

    public void Initialize() => data.OnSetLoadedData.Take(1).Subscribe(_ => Begin()).TiedTo(lifetime);

    public void SetDirty() => data.Save();

    private void Begin()
    {
        _initialized = true;
        _onInit.OnNext(Unit.Default);
    }
}
