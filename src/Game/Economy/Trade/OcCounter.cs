using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Trade;

/// <summary>A market counter that sells what was brought to it.</summary>
public sealed class OcCounter : Role<OcCounter, CounterComponent>;

[Game(15)]
public sealed class CounterComponent : DataComponent<OcCounter>;
