using Keepshore.Engine.Entities;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Workers;

/// <summary>A worker who carries goods.</summary>
public sealed class CcResourceTransporter : Role<CcResourceTransporter, CharacterResourceTransporterComponent>;

[Game(53)]
public sealed class CharacterResourceTransporterComponent : DataComponent<CcResourceTransporter>;

/// <summary>A seller at a queue.</summary>
public sealed class CcSeller : Role<CcSeller, CharacterSellerComponent>;

[Game(54)]
public sealed class CharacterSellerComponent : DataComponent<CcSeller>;

/// <summary>A customer of any kind.</summary>
public interface IBuyer
{
    /// <summary>How many times the price he pays. It grows with the house that he comes from.</summary>
    float PurchaseMult { get; set; }
}

/// <summary>A customer at the trade tent.</summary>
public sealed class CcTrader : Role<CcTrader, CharacterTraderComponent>, IBuyer
{
    public float PurchaseMult { get; set; } = 1;
}

[Game(55)]
public sealed class CharacterTraderComponent : DataComponent<CcTrader>;

/// <summary>A customer at counters and a cashier.</summary>
public sealed class CcCounterTrader : ObjectComponent, IBuyer
{
    public float PurchaseMult { get; set; } = 1;

    public List<UiViewCanvasParent> uiViewCanvasParents = [];

    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterCounterTrader(this);
        Entity.AddBotCanvasParent(uiViewCanvasParents);
    }
}

[Game(51)]
public sealed class CharacterCounterTraderComponent : DataComponent<CcCounterTrader>;

/// <summary>The bubbles that a bot can show over its head.</summary>
[Game(69)]
public sealed class BotCanvasParent : IEntityComponent
{
    public List<UiViewCanvasParent> UiViewCanvasParents = [];
}
