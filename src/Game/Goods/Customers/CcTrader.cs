using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Customers;

/// <summary>A customer of the trade tents.</summary>
public sealed class CcTrader : Customer
{
    private IReadOnlyList<OcTradeTent> _tradeTents = [];

    /// <summary>The tent where he buys.</summary>
    public OcTradeTent? TradeTent { get; private set; }

    public void SetData(SceneObject spawnPoint, IReadOnlyList<OcTradeTent> tradeTents) => (SpawnPointTransform, _tradeTents) = (spawnPoint, tradeTents);

    /// <summary>Chooses a tent and queues there; returns false when all queues are full.</summary>
    public bool SetTradeTent() => (TradeTent = Join(_tradeTents, TradeTent)) is not null;

    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterTrader(this);
    }
}

[Game(55)]
public sealed class CharacterTraderComponent : DataComponent<CcTrader>;
