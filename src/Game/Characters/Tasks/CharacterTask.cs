using System.Numerics;
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>A task of a character's graph.</summary>
public abstract class CharacterTask : Node
{
    protected CharacterView Character { get; private set; } = null!;

    protected override void OnSetUp() => Character = Object.Require<CharacterView>();

    /// <summary>Turns the character in this step, the faster the further it has to turn.</summary>
    protected void TurnTowards(Vector3 way, float speed) => Object.Transform.TurnTowards(way, Owner.Delta * speed);

    /// <summary>The same towards a place.</summary>
    protected void TurnTo(Vector3 place, float speed) => TurnTowards((place - Object.Transform.Position) with { Y = 0 }, speed);

    /// <summary>Lets the player see the face of who waits, not his back.</summary>
    protected void FaceViewer() => TurnTowards(-Vector3.UnitZ, Character.Blackboard.SpeedRotate.Value);
}
