using Keepshore.Engine.Entities.Commands;

namespace Keepshore.Game.Ecs;

/// <summary>The one command buffer of a level.</summary>
public sealed class GameCommandBuffer : CommandBuffer;
