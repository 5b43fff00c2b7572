using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Workers;

/// <summary>A customer at the trade tent.</summary>
public sealed class CcTrader : Customer
{
    private IReadOnlyList<OcTradeTent> _tradeTents = [];

    /// <summary>Where he buys.</summary>
    public OcTradeTent? TradeTent { get; private set; }

    public void SetData(SceneObject spawnPoint, IReadOnlyList<OcTradeTent> tradeTents) => (SpawnPointTransform, _tradeTents) = (spawnPoint, tradeTents);

    /// <summary>Chooses a tent and queues there; false while there is no room at any.</summary>
    public bool SetTradeTent() => (TradeTent = Join(_tradeTents, TradeTent)) is not null;

    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterTrader(this);
    }
}

[Game(55)]
public sealed class CharacterTraderComponent : DataComponent<CcTrader>;
