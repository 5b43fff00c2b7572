using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Base of the conditions that use more of the character than its variables. Graphs do not use all of them yet.</summary>
public abstract class CharacterCondition : Condition
{
    protected CharacterView Character { get; private set; } = null!;

    protected override void OnSetUp() => Character = Object.Require<CharacterView>();

    protected float DistanceTo(Vector3 place) => Vector3.Distance(Object.Transform.Position, place);
}
