/*
 * Builds small object trees in the scene of a new loop, changes them and compares transforms,
 * search results, live sets and template copies with fixed values. xUnit makes a new instance of
 * the class for each test case, so no case sees the objects of another. Components with a number
 * stand for what a search finds, and the tests compare lists of these numbers, in which the order
 * counts.
 */
using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Xunit;

namespace Keepshore.Engine.Tests.Objects;

/// <summary>Transforms, searches, live sets and templates of object trees.</summary>
public sealed class TreeTests
{
    private readonly Scene _scene = new GameLoop().Scene;

    /// <summary>
    /// The item begins at (0, 0, 5) + 2 * (5, 0, 0) = (10, 0, 5), and stays there if it keeps its
    /// world transform. If it keeps the local one, the scale of 2 and the yaw of 90 degrees turn
    /// (5, 0, 0) into (0, 0, -10), and the new parent at x = 3 makes that (3, 0, -10). Both parents
    /// have the scale 2, so the world scale is 2 either way.
    /// </summary>
    [Theory]
    [InlineData(true, 10, 0, 5)]
    [InlineData(false, 3, 0, -10)]
    public void AnObjectWithANewParentKeepsItsLocalOrItsWorldTransform(bool keepsWorld, float x, float y, float z)
    {
        var from = _scene.Add(new SceneObject("from"));
        from.Transform.Position = new(0, 0, 5);
        from.Transform.LocalScale = new(2);
        var to = _scene.Add(new SceneObject("to"));
        to.Transform.Position = new(3, 0, 0);
        to.Transform.Yaw = 90;
        to.Transform.LocalScale = new(2);
        var item = from.Add(new SceneObject("item"));
        item.Transform.LocalPosition = new(5, 0, 0);

        item.SetParent(to, keepsWorld);

        AssertNear(new(x, y, z), item.Transform.Position);
        AssertNear(new(2), item.Transform.Scale);
        Assert.Equal(keepsWorld ? 0 : 90, item.Transform.Yaw, .01f);
    }

    [Fact]
    public void OnlyAChangedTransformGetsANewVersion()
    {
        var sign = _scene.Add(new SceneObject("sign"));
        var word = sign.Add(new SceneObject("word")).Transform;
        // World is read before the version is noted, so a calculation that was still due cannot
        // pass for a change later.
        _ = word.World;
        int version = word.Version;

        (sign.Transform.LocalPosition, sign.Transform.LocalRotation, sign.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        Assert.Equal(version, word.Version);
        // The word itself is not touched: a change of its parent has to reach its version and its
        // position.
        sign.Transform.LocalPosition = Vector3.UnitX;
        Assert.NotEqual(version, word.Version);
        Assert.Equal(Vector3.UnitX, word.Position);
    }

    [Fact]
    public void SearchesRespectTheirScopeAndOrder()
    {
        var root = _scene.Add(new SceneObject("root", new Part(1)));
        var hidden = root.Add(new SceneObject("hidden", new Part(2)) { IsActive = false, Tag = "hidden" });
        hidden.Add(new SceneObject("below", new Part(3)) { Tag = "hidden" });
        var shown = root.Add(new SceneObject("shown") { Tag = "shown" });
        shown.Add(new SceneObject("below", new Part(4), new Part(5)));
        _scene.Add(new SceneObject("other", new Part(6)));

        // Part 2 is on an inactive object and part 3 below it, so both are left out. The others
        // come parent first, then in the order in which they were added.
        Assert.Equal([1, 4, 5, 6], Numbers(_scene.FindAll<Part>()));
        Assert.Equal([1, 2, 3, 4, 5, 6], Numbers(_scene.FindAll<Part>(alsoInactive: true)));
        Assert.Equal([4, 5], Numbers(shown.FindAll<Part>()));
        Assert.Equal(4, shown.Find<Part>()?.Number);
        // Get looks at the object alone, and the parts 4 and 5 are on its child.
        Assert.Null(shown.Get<Part>());
        Assert.Equal(1, shown.FindAbove<Part>()?.Number);
        Assert.Same(shown, _scene.FindTagged("shown"));
        // Of the two objects with this tag, one is inactive itself and the other through its
        // parent.
        Assert.Null(_scene.FindTagged("hidden"));
        Assert.Equal([1, 4, 5, 6], Numbers(_scene.Live<Part>()));
    }

    [Fact]
    public void ALiveSetMayChangeDuringAnIteration()
    {
        var parts = _scene.Live<Part>();
        for (int i = 0; i < 4; i++)
            Add(i);
        var walked = new List<int>();

        // At part 1, part 0 is destroyed, 2 is switched off and 9 is added. The running iteration
        // must then skip 2 and not reach 9, so only 3 follows, while a new iteration finds 1, 3
        // and 9.
        foreach (var part in parts)
        {
            walked.Add(part.Number);
            if (part.Number == 1)
            {
                parts.First().Object.Destroy();
                parts.First(other => other.Number == 2).Object.IsActive = false;
                Add(9);
            }
        }

        Assert.Equal([0, 1, 3], walked);
        Assert.Equal([1, 3, 9], Numbers(parts));
        _scene.Release();
        Assert.Equal([1, 3, 9], Numbers(parts));
        Assert.Equal(3, parts.Count);

        void Add(int number) => _scene.Add(new SceneObject("part", new Part(number)));
    }

    [Fact]
    public void CopiesOfATemplateShareNothing()
    {
        // The target lies in the tree of its gate, so the reference in a copy must lead to the
        // child of that same copy.
        var template = new Template<Part>("gate", () =>
        {
            var target = new SceneObject("target");
            var gate = new Part(1) { Target = target };
            new SceneObject("", gate).Add(target);
            return gate;
        });

        var (one, two) = (_scene.Add(template.Make()), _scene.Add(template.Make()));

        Assert.Equal("gate", one.Object.Name);
        Assert.Same(one.Object.Children[0], one.Target);
        Assert.Same(two.Object.Children[0], two.Target);
        Assert.NotSame(one.Target, two.Target);
        Assert.Null(template.Prototype.Object.Scene);
    }

    [Fact]
    public void AnObjectCannotMoveBelowItselfAndADestroyedOneCannotMove()
    {
        var root = _scene.Add(new SceneObject("root"));
        var child = root.Add(new SceneObject("child"));
        Assert.Throws<InvalidOperationException>(() => root.SetParent(child));
        child.Destroy();
        Assert.Throws<InvalidOperationException>(() => child.Add(new SceneObject("late")));
        // Even a move to no parent is refused once the object is destroyed.
        Assert.Throws<InvalidOperationException>(() => child.SetParent(null));
    }

    private static IEnumerable<int> Numbers(IEnumerable<Part> parts) => parts.Select(part => part.Number);

    /// <summary>
    /// Rotations leave small rounding errors, so positions and scales are compared by distance.
    /// </summary>
    private static void AssertNear(Vector3 expected, Vector3 actual)
        => Assert.True(Vector3.Distance(expected, actual) < .001f, $"{actual} is not {expected}");

    private sealed class Part(int number) : Component
    {
        public int Number => number;
        public SceneObject? Target { get; init; }
    }
}
