using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Orders;
using R3;

namespace Keepshore.Game.Data.States;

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
