/*
 * Asks character conditions for their answer inside a running behaviour graph and compares it with
 * a table. The constructor starts a game and adds a tree. For each row, the test adds a friend
 * whose graph contains the condition, fills his blackboard with an enemy and the tree, and lets
 * the game run one step. The graph itself reports the answer. A row holds a function rather than a
 * finished condition, because the blackboard that it reads belongs to a character who is added
 * during the test.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Conditions;
using Keepshore.Game.Characters.Harvest;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>The tested character stands at (2, -14), with its target 4 metres and a tree 5 metres away.</summary>
public sealed class ConditionTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Cast _cast;
    private readonly SceneObject _tree = new("Tree", new InteractiveObject("Wood", 4));

    public ConditionTests()
    {
        _game.Arrive();
        _cast = new Cast(_game);
        _game.Loop.Scene.Add(_tree).Transform.Position = new Vector3(2, 0, -9);
    }

    /// <summary>
    /// Rows often come in pairs on both sides of a limit: a speed of .1 counts and .099 doesn't,
    /// and a point 3 metres away isn't closer than 3 but is closer than 3.01. The point (900, 900,
    /// 900) is far outside a limit of 1 metre, so those rows depend on the flags and on the limit
    /// of 0 alone.
    /// </summary>
    public static TheoryData<string, bool, Func<CharacterBlackboard, Condition>> Cases => new()
    {
        { "a normalised speed of 0.1 counts as moving", true, static _ => new CheckNormalizedSpeed(.1f) },
        { "a lower speed does not count as moving", false, static _ => new CheckNormalizedSpeed(.099f) },
        { "a timer has run out at 0", true, static _ => new CheckTimer(0f) },
        { "a timer above 0 has not run out", false, static _ => new CheckTimer(.01f) },
        { "a point exactly at the distance is not closer", false, static board => new CheckDistance(Beside(board), 3f) },
        { "a point within the distance is closer", true, static board => new CheckDistance(Beside(board), 3.01f) },
        { "a soldier may go anywhere", true, static _ => new CheckPositionDistance(false, new Vector3(900), 1f, false) },
        { "an enemy may not leave its post", false, static _ => new CheckPositionDistance(true, new Vector3(900), 1f, true) },
        { "an enemy without a limit may go anywhere", true, static _ => new CheckPositionDistance(true, new Vector3(900), 0f, true) },
        { "a distance of 0 is a limit unless 0 means no limit", false, static _ => new CheckPositionDistance(true, new Vector3(900), 0f, false) },
        { "a missing target is not within reach", false, static board => new CheckTargetDistance(default(Link<CharacterView>), 99f) },
        { "a target at the limit is within reach", true, static board => new CheckTargetDistance(board.Target, 4.001f) },
        { "a target beyond the limit is not within reach", false, static board => new CheckTargetDistance(board.Target, 3.9f) },
        { "an idle character uses the idle distance", false, static board => new CheckAgroDistance(true, board.Target, 3f, 5f) },
        { "a fighting character uses the battle distance", true, static board => new CheckAgroDistance(false, board.Target, 3f, 5f) },
        { "only the hero is steered", false, static board => new CheckInputProvider(board.InputProvider, -1f) },
        { "a tree within reach can be felled", true, static board => new CheckResourceCanCollect(board.ResourceObject, 5.001f, .1f) },
        { "a moving character can't fell a tree", false, static board => new CheckResourceCanCollect(board.ResourceObject, 5.001f, .11f) },
        { "a tree beyond reach can't be felled", false, static board => new CheckResourceCanCollect(board.ResourceObject, 4.9f, 0f) },
        { "a friend without a target has none to share", false, static board => new CheckFriendTarget(board.Target) },

        {
            "without a target the route is short enough", true,
            static _ => new CheckRemainingDistance(default(Link<SceneObject>), default(Link<SceneObject>), 0f)
        },
        { "the character stands on the ground", true, static _ => new CheckAgentOnNavMesh() },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void AConditionHoldsOnlyWhenItShould(string what, bool holds, Func<CharacterBlackboard, Condition> condition)
    {
        // Stays null if the graph doesn't run, and null equals neither true nor false, so such a
        // row fails whatever it expects.
        bool? answer = null;
        // The selector tries the sequence first. If the condition holds, the sequence sets true
        // and the selector ends there; if not, the selector goes on to the second branch, which
        // sets false.
        var character = _cast.AddFriend(2, -14, board => Graph.Selector(
            Graph.Sequence(condition(board), Graph.Do(() => answer = true)), Graph.Do(() => answer = false)));
        // The enemy is 4 metres away, because 6 - 2 = 4. The value is set after the graph was
        // handed over but before the step, so conditions have to read the target through the link
        // when they are asked.
        character.Blackboard.Target.Value = _cast.AddEnemy(6, -14);
        character.Blackboard.ResourceObject.Value = _tree.Get<CollectedResource>();
        _game.Step();
        Assert.True(answer == holds, what);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Needs the character on the blackboard when the condition is made. The result is a fixed
    /// point, 3 metres to the side of where he stood at that moment.
    /// </summary>
    private static Vector3 Beside(CharacterBlackboard board) => board.Character.Value.Transform.Position + new Vector3(3, 0, 0);
}
