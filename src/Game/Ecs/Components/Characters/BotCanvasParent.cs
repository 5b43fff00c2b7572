using Keepshore.Engine.Entities;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Ecs.Components.Characters;

/// <summary>The bubbles that a bot can show over its head.</summary>
[Game(69)]
public sealed class BotCanvasParent : IEntityComponent
{
    public List<UiViewCanvasParent> UiViewCanvasParents = [];
}
