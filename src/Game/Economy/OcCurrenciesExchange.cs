using Keepshore.Game.Ecs.Components.World;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>The place where the hero exchanges currencies.</summary>
public sealed class OcCurrenciesExchange : ObjectComponent<CurrenciesExchangeComponent>;
