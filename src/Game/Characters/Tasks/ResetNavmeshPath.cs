namespace Keepshore.Game.Characters.Tasks;

/// <summary>Lets the character stop where it is.</summary>
public sealed class ResetNavmeshPath : CharacterTask
{
    protected override void OnEnter()
    {
        if (Character.Agent is { HasPath: true } agent)
            agent.SetDestination(Object.Transform.Position);
    }
}
