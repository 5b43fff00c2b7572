using Keepshore.Engine.Entities;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Characters;

/// <summary>The character that the entity stands for.</summary>
[Game(56)]
public sealed class CharacterViewComponent : IEntityComponent
{
    public CharacterView Value = null!;
}
