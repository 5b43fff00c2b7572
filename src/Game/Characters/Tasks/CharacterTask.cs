using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Base of the tasks that use more of the character than its variables. Graphs do not use all of them yet.</summary>
public abstract class CharacterTask : Node
{
    protected CharacterView Character { get; private set; } = null!;

    protected override void OnSetUp() => Character = Object.Require<CharacterView>();

    /// <summary>Turns the character for one step; the further it has to turn, the faster.</summary>
    protected void TurnTowards(Vector3 direction, float speed) => Object.Transform.TurnTowards(direction, Owner.Delta * speed);

    /// <summary>Turns the character towards a place for one step.</summary>
    protected void TurnTo(Vector3 place, float speed) => TurnTowards((place - Object.Transform.Position) with { Y = 0 }, speed);
}
