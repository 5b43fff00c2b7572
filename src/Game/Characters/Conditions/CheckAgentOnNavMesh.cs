namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the character stands where it can walk.</summary>
public sealed class CheckAgentOnNavMesh : CharacterCondition
{
    protected override bool Test() => Character.Agent is { IsOnGround: true };
}
