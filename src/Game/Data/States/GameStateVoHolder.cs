using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Orders;
using R3;

namespace Keepshore.Game.Data.States;

/// <summary>Finds the parts of the save once it was applied, and asks for a write when one has changed.</summary>
public interface IGameStateVoHolder
{
    /// <summary>At once when the save was applied already.</summary>
    Observable<Unit> OnInit { get; }

    void SetDirty();
}

/// <summary>Keeps the part of the save about orders.</summary>
public interface IMarketOrdersStateVoHolder : IGameStateVoHolder
{
    MarketOrdersStateVo MarketOrders { get; }
}

/// <summary>Keeps the parts of the save about offers.</summary>
public interface IOfferStateVoHolder : IGameStateVoHolder
{
    List<OfferStateVo> Offers { get; }

    List<PurchasedOfferStateVo> PurchasedOffers { get; }
}

/// <summary>Keeps the part of the save about purchases.</summary>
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

    public List<OfferStateVo> Offers { get; private set; } = [];

    public List<PurchasedOfferStateVo> PurchasedOffers { get; private set; } = [];

    public List<string> PurchasedProductIds { get; private set; } = [];

    public MarketOrdersStateVo MarketOrders { get; private set; } = new();

    public void Initialize() => data.OnSetLoadedData.Take(1).Subscribe(Bind).TiedTo(lifetime);

    public void SetDirty() => data.Save();

    private void Bind(LoadedData loaded)
    {
        var document = loaded.GameDataVo;
        _initialized = true;
        Offers = document.Offers ??= [];
        PurchasedOffers = document.PurchasedOffers ??= [];
        PurchasedProductIds = document.PurchasesProductId ??= [];
        MarketOrders = document.MarketOrders;
        _onInit.OnNext(Unit.Default);
    }
}
