using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Components.Buffs;

/// <summary>The buff still needs its effects.</summary>
[Buff(7)]
public sealed class WaitVfxComponent : IEntityComponent;
