using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Conditions;
using Keepshore.Game.Economy.Harvest;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>Somebody stands at (2, -14), his target 4 metres and a tree 5 metres away.</summary>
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

    public static TheoryData<string, bool, Func<CharacterBlackboard, Condition>> Cases => new()
    {
        { "a run begins at a tenth", true, static _ => new CheckNormalizedSpeed(.1f) },
        { "and not below", false, static _ => new CheckNormalizedSpeed(.099f) },
        { "a timer is over at 0", true, static _ => new CheckTimer(0f) },
        { "and not before", false, static _ => new CheckTimer(.01f) },
        { "a point at the limit is not nearer", false, static board => new CheckDistance(Beside(board), 3f) },
        { "one within is", true, static board => new CheckDistance(Beside(board), 3.01f) },
        { "a soldier may go anywhere", true, static _ => new CheckPositionDistance(false, new Vector3(900), 1f, false) },
        { "an enemy may not", false, static _ => new CheckPositionDistance(true, new Vector3(900), 1f, true) },
        { "unless he has no limit", true, static _ => new CheckPositionDistance(true, new Vector3(900), 0f, true) },
        { "or 0 is one", false, static _ => new CheckPositionDistance(true, new Vector3(900), 0f, false) },
        { "nobody is out of reach", false, static board => new CheckTargetDistance(default(Link<CharacterView>), 99f) },
        { "a target at the limit is within reach", true, static board => new CheckTargetDistance(board.Target, 4.001f) },
        { "one beyond is not", false, static board => new CheckTargetDistance(board.Target, 3.9f) },
        { "who idles notices as idlers do", false, static board => new CheckAgroDistance(true, board.Target, 3f, 5f) },
        { "who fights notices as fighters do", true, static board => new CheckAgroDistance(false, board.Target, 3f, 5f) },
        { "only the hero is steered", false, static board => new CheckInputProvider(board.InputProvider, -1f) },
        { "a tree within reach can be felled", true, static board => new CheckResourceCanCollect(board.ResourceObject, 5.001f, .1f) },
        { "but not on the run", false, static board => new CheckResourceCanCollect(board.ResourceObject, 5.001f, .11f) },
        { "nor from afar", false, static board => new CheckResourceCanCollect(board.ResourceObject, 4.9f, 0f) },
        { "his friend has no target", false, static board => new CheckFriendTarget(board.Target) },
        { "without a route every route will do", true, static _ => new CheckRemainingDistance(default(Link<SceneObject>), default(Link<SceneObject>), 0f) },
        { "he stands on the ground", true, static _ => new CheckAgentOnNavMesh() },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void AConditionHolds(string what, bool holds, Func<CharacterBlackboard, Condition> condition)
    {
        bool? answer = null;
        var who = _cast.AddFriend(2, -14, board => Graph.Selector(
            Graph.Sequence(condition(board), Graph.Do(() => answer = true)), Graph.Do(() => answer = false)));
        who.Blackboard.Target.Value = _cast.AddEnemy(6, -14);
        who.Blackboard.ResourceObject.Value = _tree.Get<CollectedResource>();
        _game.Step();
        Assert.True(answer == holds, what);
    }

    public void Dispose() => _game.Dispose();

    private static Vector3 Beside(CharacterBlackboard board) => board.Character.Value.Transform.Position + new Vector3(3, 0, 0);
}
