using Keepshore.Engine.Entities;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Workers;

/// <summary>A worker who carries goods.</summary>
public sealed class CcResourceTransporter : Role<CcResourceTransporter, CharacterResourceTransporterComponent>;

[Game(53)]
public sealed class CharacterResourceTransporterComponent : DataComponent<CcResourceTransporter>;

/// <summary>The bubbles that a bot can show over its head.</summary>
[Game(69)]
public sealed class BotCanvasParent : IEntityComponent
{
    public List<UiViewCanvasParent> UiViewCanvasParents = [];
}
