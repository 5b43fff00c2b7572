using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle;

/// <summary>Gives the hero the attributes that buffs change.</summary>
public sealed class AttributeInitializeSystem(AttributeContext context) : IInitializeSystem
{
    public void Initialize()
    {
        var hero = context.CreateEntity();
        hero.IsPlayer = true;
        hero.Add(EAttributeType.ObjectDamage, 0);
    }
}
