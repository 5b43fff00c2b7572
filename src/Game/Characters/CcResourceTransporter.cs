using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters;

/// <summary>A worker who carries goods from pile to market.</summary>
public sealed class CcResourceTransporter : ObjectComponent
{
    public List<UiViewCanvasParent> uiViewCanvasParents = [];

    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterResourceTransporter(this);
        Entity.AddBotCanvasParent(uiViewCanvasParents);
    }
}
