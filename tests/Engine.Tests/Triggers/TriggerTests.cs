/*
 * Moves, disables and destroys a trigger zone and a body, and compares the reports of the zone
 * with short scripts. The constructor puts both into a scene and subscribes to entries and exits,
 * Do performs one action of a script, and the step of the loop then makes the zone report. A
 * separate test compares pairs of shapes without any scene.
 */
using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Triggers;

public sealed class TriggerTests
{
    /// <summary>
    /// The zone reaches 2 units from its centre along x, so a hero at 10 is well clear of it.
    /// </summary>
    private static readonly Vector3 Outside = new(10, 0, 0);

    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _calls = [];
    private readonly TriggerVolume _zone = new(Shape.Box(new Vector3(4, 2, 4)));
    private readonly Body _hero = new(Shape.Upright(.4f, 1.8f));

    public TriggerTests()
    {
        _loop.Scene.Add(new SceneObject("Zone", _zone));
        _loop.Scene.Add(new SceneObject("Hero", _hero) { Tag = "Player", Transform = { LocalPosition = Outside } });
        _zone.Entered.Subscribe(body => _calls.Add("+" + body.Tag));
        _zone.Left.Subscribe(body => _calls.Add("-" + body.Tag));
        // The first step runs with the hero outside, so each script begins from a settled state
        // and an empty list.
        _loop.Step();
    }

    /// <summary>Actions, and the reports that they cause: + for an entry, - for an exit. | separates steps, and commas separate actions in one step.</summary>
    public static TheoryData<string, string> Scripts => new()
    {
        { "in", "+Player" },
        { "in|out", "+Player -Player" },
        { "in, out", "" },
        { "in|stay|stay", "+Player" },
        { "in|zone off", "+Player" },
        { "in|zone off|zone on", "+Player +Player" },
        { "in|zone off, zone on", "+Player +Player" },
        { "in|zone off|out|zone on", "+Player" },
        { "in|body off", "+Player -Player" },
        { "in|body off|body on", "+Player -Player +Player" },
        { "in|body off, body on", "+Player -Player +Player" },
        { "body off, in|body on", "+Player" },
        { "in|body gone", "+Player -Player" },
        { "in|zone gone|out", "+Player" },
        { "in|zone away", "+Player -Player" },
        { "zone here", "+Player" },
    };

    /// <summary>
    /// Only the state at a step counts, so "in, out" reports nothing. A zone that is switched off
    /// forgets its bodies without a report and announces them again once it is on, even if both
    /// happen between two steps. A body that is switched off or destroyed does cause an exit.
    /// </summary>
    [Theory]
    [MemberData(nameof(Scripts))]
    public void ZonesAreNotifiedOfBodiesThatEnterAndLeave(string steps, string expected)
    {
        foreach (string step in steps.Split('|'))
        {
            foreach (string act in step.Split(", "))
                Do(act);
            _loop.Step();
        }
        Assert.Equal(expected, string.Join(' ', _calls));
    }

    [Fact]
    public void AListenerMayDisableAnotherZoneOrUnsubscribe()
    {
        // The hero at (1, 0, 1) is 1.41 from the centre, within this radius of 2. The second zone
        // would report him if the listener of the first did not disable it in the same step.
        var second = new TriggerVolume(Shape.Capsule(2, 0));
        _loop.Scene.Add(new SceneObject("Second", second));
        second.Entered.Subscribe(_ => _calls.Add("second"));
        _zone.Entered.Subscribe(_ => second.IsEnabled = false);
        // Take(1) ends its subscription during the report, so "once" is missing at the second
        // entry.
        _zone.Entered.Take(1).Subscribe(_ => _calls.Add("once"));
        Do("in");
        _loop.Step();
        Do("out");
        _loop.Step();
        Do("in");
        _loop.Step();
        Assert.Equal(["+Player", "once", "-Player", "+Player"], _calls);
    }

    /// <summary>
    /// The corner of the square lies at (2, 2), and (2.3, 2.3) is .424 from it: a radius of .4
    /// misses and .43 touches. Turned by 45 degrees, the square reaches 2.83 along the axes but
    /// only 2 along the diagonals. Shapes that just meet, as with 1 + .5 = 1.5, count as touching.
    /// </summary>
    public static TheoryData<Shape, Vector3, Vector3, float, bool> Overlaps => new()
    {
        // A rotated square reaches further along the axes, but less far into its old corners.
        { Shape.Box(new Vector3(4, 4, 4)), new Vector3(0, 45, 0), new Vector3(2.7f, 0, 0), .1f, true },
        { Shape.Box(new Vector3(4, 4, 4)), new Vector3(0, 45, 0), new Vector3(1.9f, 0, 1.9f), .1f, false },
        { Shape.Box(new Vector3(4, 4, 4)), Vector3.Zero, new Vector3(2.3f, 0, 2.3f), .4f, false },
        { Shape.Box(new Vector3(4, 4, 4)), Vector3.Zero, new Vector3(2.3f, 0, 2.3f), .43f, true },
        { Shape.Capsule(1, 0), Vector3.Zero, new Vector3(1.5f, 0, 0), .49f, false },
        { Shape.Capsule(1, 0), Vector3.Zero, new Vector3(1.5f, 0, 0), .5f, true },
        { Shape.Capsule(.5f, 4), new Vector3(0, 0, 90), new Vector3(2.4f, 0, 0), .5f, true },
        { Shape.Capsule(.5f, 4), new Vector3(0, 0, 90), new Vector3(0, 1.1f, 0), .5f, false },
    };

    [Theory]
    [MemberData(nameof(Overlaps))]
    public void AllKindsOfShapesTouchCorrectly(Shape shape, Vector3 angles, Vector3 at, float radius, bool touches)
    {
        // These objects belong to no scene; they only supply the transforms at which the shapes
        // are placed.
        var (here, there) = (new SceneObject("Here") { Transform = { LocalAngles = angles } }, new SceneObject("There") { Transform = { LocalPosition = at } });

        Assert.Equal(touches, shape.At(here.Transform).Overlaps(Shape.Capsule(radius, 0).At(there.Transform)));
    }

    private void Do(string act)
    {
        // "stay" has no case, so it changes nothing and only lets a step pass.
        switch (act)
        {
            case "in": _hero.Transform.Position = new Vector3(1, 0, 1); break;
            case "out": _hero.Transform.Position = Outside; break;
            case "zone off": _zone.IsEnabled = false; break;
            case "zone on": _zone.IsEnabled = true; break;
            case "zone gone": _zone.Object.Destroy(); break;
            // The hero stands still here: a zone that moves away from him, or onto him in the next
            // case, must report as if he had moved.
            case "zone away": _zone.Transform.Position = -Outside; break;
            case "zone here": _zone.Transform.Position = Outside; break;
            case "body off": _hero.Object.IsActive = false; break;
            case "body on": _hero.Object.IsActive = true; break;
            case "body gone": _hero.Object.Destroy(); break;
        }
    }
}
