/*
 * Init registers the character on its entity as a harvester, together with its canvas parents.
 */
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters;

/// <summary>A worker who gathers resources.</summary>
public sealed class CcResourceHarvest : ObjectComponent
{
    public List<UiViewCanvasParent> uiViewCanvasParents = [];

    protected override void Init()
    {
        base.Init();
        // CharacterAttack lets a character other than the hero strike resources only if its entity
        // has this.
        Entity.AddCharacterResourceHarvest(this);
        Entity.AddBotCanvasParent(uiViewCanvasParents);
    }
}
