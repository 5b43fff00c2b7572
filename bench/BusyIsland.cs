/*
 * Builds a crowded island in a game loop of its own, as a load for measurements. The constructor
 * places the ground, solids and zones first, then rebuilds the navigation, and only then adds the
 * walkers, whose places and destinations come from it. Places are drawn from the loop's seeded
 * random numbers, so adding or reordering a draw moves everything placed after it.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Triggers;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Bench;

/// <summary>A busy island 100 m across: trees and houses, zones, moving things, and people whose graphs let them walk about.</summary>
internal sealed class BusyIsland
{
    /// <summary>Maximum distance from the middle in each direction, in metres.</summary>
    private const float Reach = 48;

    public BusyIsland(int people = 100, int solids = 500, int zones = 50, int tweens = 200)
    {
        Loop.Scene.Add(new SceneObject("Ground", new Ground(new Territory(new Land(Outline.Ellipse(Vector2.Zero, new Vector2(50, 50), waves: .05f))))));
        var trunk = new Solid("Trunk", []);
        for (int i = 0; i < solids; i++)
        {
            // Each tenth solid is as wide as a house, so 500 solids make 50 boxes and 450 slim
            // uprights. Body and obstacle share the shape, so paths lead around what walkers would
            // bump into.
            var shape = i % 10 == 0 ? Shape.Box(new Vector3(4, 3, 4)) : Shape.Upright(.3f, 3);
            Place("Solid", RandomPlace(), new Model(trunk), new Body(shape), new Obstacle(shape));
        }
        for (int i = 0; i < zones; i++)
            Place("Zone", RandomPlace(), new TriggerVolume(Shape.Box(new Vector3(3, 2, 3))));
        Loop.Navigation.RebuildNow();
        for (int i = 0; i < people; i++)
            AddWalker();
        // The durations run from 1 to 13/7 in seven steps, so that the pieces don't all turn back
        // together.
        for (int i = 0; i < tweens; i++)
            Loop.Tweens.Move(Place("Piece", RandomPlace()), RandomPlace(), 1 + i % 7 / 7f).Loop(backAndForth: true);
    }

    public GameLoop Loop { get; } = new(seed: 1);

    public Vector3 RandomPlace()
        => new((Loop.Random.NextSingle() * 2 - 1) * Reach, 0, (Loop.Random.NextSingle() * 2 - 1) * Reach);

    /// <summary>
    /// Throws if the navigation finds no place, so the ground has to be built before the first
    /// call.
    /// </summary>
    public Vector3 RandomGround() => Loop.Navigation.Nearest(RandomPlace(), 100)!.Value;

    private SceneObject Place(string name, Vector3 position, params ReadOnlySpan<Component> components)
        => Loop.Scene.Add(new SceneObject(name, components) { Transform = { LocalPosition = position } });

    private void AddWalker()
    {
        var agent = new Agent();
        var owner = new GraphOwner(board =>
        {
            var isTired = board.Get<bool>("IsTired");
            // A destination that is refused ends the sequence, and the repetition tries another. A
            // remaining length of null counts as still on the way, like one above .5.
            return Repeat(Selector(
                When(() => isTired.Value, Wait(1)),
                Sequence(
                    If(() => agent.SetDestination(RandomGround())),
                    When(() => agent.RemainingLength is null or > .5f, Always(() => { })))));
        });
        Place("Walker", RandomGround(), agent, owner, new Body(Shape.Upright(.4f, 1.8f)));
        // Runs only after the agent is in the scene, since the graph gives it a destination.
        owner.Run();
    }
}
