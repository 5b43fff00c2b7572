/*
 * Init puts this component and its canvas parents on the entity, where other code can look them
 * up.
 */
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters;

/// <summary>A customer at counters and a cashier.</summary>
public sealed class CcCounterTrader : ObjectComponent
{
    /// <summary>
    /// Stays empty unless filled from outside; Init hands it over once.
    /// </summary>
    public List<UiViewCanvasParent> uiViewCanvasParents = [];

    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterCounterTrader(this);
        Entity.AddBotCanvasParent(uiViewCanvasParents);
    }
}
