using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Components.Offers;

/// <summary>The offer's popup opens at the next chance.</summary>
[Offer(11)]
public sealed class WaitShowComponent : IEntityComponent;
