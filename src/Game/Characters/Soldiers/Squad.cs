using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Characters that were placed together and fight together.</summary>
public sealed class Squad : Component
{
    protected override void OnCreated()
    {
        foreach (var character in Object.FindAll<CharacterView>(alsoInactive: true))
            character.SetSquad(this);
    }
}
