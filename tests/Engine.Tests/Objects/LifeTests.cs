/*
 * Checks which hooks a component receives, in which order and in which step, and what is true of
 * an object as soon as it is destroyed. Recorder and RecordingInjector write one word per event
 * into the shared list _calls, so the tests can compare hooks and injection as one sequence.
 * Destroying takes effect at once for links, lookups and tied items, while the disabled and
 * destroyed hooks wait for the next step.
 */
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Objects;

/// <summary>The hooks of components from their creation to their end.</summary>
public sealed class LifeTests
{
    /// <summary>
    /// The three hooks that one step calls on an active component, in this order.
    /// </summary>
    private const string Updates = "update late camera";

    private readonly GameLoop _loop = new();
    private readonly List<string> _calls = [];

    public LifeTests() => _loop.Scene.Injector = new RecordingInjector(_calls);

    /// <summary>Actions on one object, and the hooks that each of them causes.</summary>
    public static TheoryData<string, string> Lives => new()
    {
        { "enter step step", $"created enabled services | start {Updates} | {Updates}" },
        { "off enter step on step", $"- | services | - | created enabled | start {Updates}" },
        { "enter off on step", $"created enabled services | disabled | enabled | start {Updates}" },
        { "enter step off on step", $"created enabled services | start {Updates} | disabled | enabled | {Updates}" },
        { "enter step off step on step", $"created enabled services | start {Updates} | disabled | - | enabled | {Updates}" },
        { "enter step disable step enable", $"created enabled services | start {Updates} | disabled | - | enabled" },
        { "enter destroy step", "created enabled services | - | disabled destroyed" },
        { "enter step off destroy step", $"created enabled services | start {Updates} | disabled | - | destroyed" },
        { "off enter destroy step", "- | services | - | -" },
        { "enter step destroy destroy step step", $"created enabled services | start {Updates} | - | - | disabled destroyed | -" },
    };

    /// <summary>
    /// Each word of the script is one action and matches one part between the bars; "-" means that
    /// no hook ran. The rows show the rules: services arrive on entering even if the object is off,
    /// "created" waits until it is first on, and "start" comes once, in the first step in which it
    /// is on. At the end "disabled" is left out if it was already off, and an object that was never
    /// on gets no hook at all.
    /// </summary>
    [Theory]
    [MemberData(nameof(Lives))]
    public void HooksFollowTheActionsOnTheObject(string script, string expected)
    {
        var recorder = new Recorder(_calls);
        var item = new SceneObject("item", recorder);
        var hooks = new List<string>();
        foreach (string action in script.Split(' '))
        {
            // Cleared before each action, so that the list holds only what this action caused.
            _calls.Clear();
            switch (action)
            {
                case "enter": _loop.Scene.Add(item); break;
                case "step": _loop.Step(); break;
                case "on": item.IsActive = true; break;
                case "off": item.IsActive = false; break;
                case "enable": recorder.IsEnabled = true; break;
                case "disable": recorder.IsEnabled = false; break;
                case "destroy": item.Destroy(); break;
            }
            hooks.Add(_calls.Count == 0 ? "-" : string.Join(' ', _calls));
        }

        Assert.Equal(expected, string.Join(" | ", hooks));
        Assert.Equal(0, _loop.Log.ExceptionCount);
    }

    /// <summary>
    /// Only the middle object is destroyed and no step follows, so everything here must hold at
    /// once, for the child too. The child's last position stays readable; it equals its parent's
    /// because it has no offset of its own. Tying something to an object that is gone ends it
    /// immediately, hence the second count.
    /// </summary>
    [Fact]
    public void ADestroyedObjectIsGoneAtOnce()
    {
        var parent = _loop.Scene.Add(new SceneObject("parent"));
        var item = parent.Add(new SceneObject("item", new Recorder(_calls)) { Tag = "tag" });
        var below = item.Add(new SceneObject("below", new Recorder(_calls)));
        Link<SceneObject> link = below;
        int ended = 0;
        Disposable.Create(() => ended++).TiedTo(below);
        item.Transform.Position = new(1, 2, 3);

        item.Destroy();

        Assert.Null(link.Value);
        Assert.Equal(1, ended);
        Assert.Empty(parent.Children);
        Assert.Null(_loop.Scene.FindTagged("tag"));
        Assert.Empty(_loop.Scene.Live<Recorder>());
        Assert.Equal(new(1, 2, 3), below.Transform.Position);
        Disposable.Create(() => ended++).TiedTo(below);
        Assert.Equal(2, ended);
    }

    /// <summary>
    /// The killer destroys an earlier sibling from its enabled hook while the tree is still
    /// entering the scene. The siblings after it must not be skipped. Two injections for three
    /// recorders show that services are handed out after that hook and no longer reach the victim.
    /// </summary>
    [Fact]
    public void HooksMayChangeATreeWhileItIsAdded()
    {
        var root = new SceneObject("root");
        var victim = root.Add(new SceneObject("victim", new Recorder(_calls)));
        root.Add(new SceneObject("killer", new Act(victim.Destroy)));
        var next = root.Add(new SceneObject("next", new Recorder(_calls)));
        var last = root.Add(new SceneObject("last", new Recorder(_calls)));

        _loop.Scene.Add(root);

        Assert.True(next.IsActiveInScene);
        Assert.True(last.IsActiveInScene);
        Assert.Equal(2, _calls.Count(call => call == "services"));
    }

    /// <summary>
    /// The second object is destroyed twice, by an item tied to the first and as a child of the
    /// root, but its hook may run only once. The item that throws must not keep the others from
    /// ending. The step is needed for the destroyed hooks.
    /// </summary>
    [Fact]
    public void ItemsTiedToAnObjectMayDestroyOthersWhileTheyEnd()
    {
        _loop.Log.HearStreams();
        var root = _loop.Scene.Add(new SceneObject("root"));
        var first = root.Add(new SceneObject("first", new Recorder(_calls)));
        var second = root.Add(new SceneObject("second", new Recorder(_calls)));
        int ended = 0;
        Disposable.Create(() => ended++).TiedTo(first);
        Disposable.Create(() => throw new InvalidOperationException("broken")).TiedTo(first);
        Disposable.Create(second.Destroy).TiedTo(first);

        root.Destroy();
        _loop.Step();

        Assert.Equal(1, ended);
        Assert.True(second.IsGone);
        Assert.Equal(2, _calls.Count(call => call == "destroyed"));
        Assert.Equal(1, _loop.Log.ExceptionCount);
    }

    /// <summary>
    /// The failing component comes first on the same object, so the recorder gets its hooks only if
    /// the exception is caught for each component.
    /// </summary>
    [Fact]
    public void AFailingHookDoesNotStopOthers()
    {
        _loop.Scene.Add(new SceneObject("item", new Act(() => throw new InvalidOperationException("broken")), new Recorder(_calls)));

        Assert.Equal("created enabled services", string.Join(' ', _calls));
        Assert.Equal(1, _loop.Log.ExceptionCount);
    }

    /// <summary>
    /// Injects nothing and only notes the moment. Other components are ignored, so that Act adds no
    /// words to the list.
    /// </summary>
    private sealed class RecordingInjector(List<string> calls) : IInjector
    {
        public void Inject(Component component)
        {
            if (component is Recorder)
                calls.Add("services");
        }
    }

    /// <summary>
    /// Runs the given action each time it is enabled, which lets a test change the scene or throw
    /// in the middle of a hook.
    /// </summary>
    private sealed class Act(Action act) : Component
    {
        protected override void OnEnabled() => act();
    }

    /// <summary>
    /// The words must match those in Lives and Updates, because the tests compare them as text.
    /// </summary>
    private sealed class Recorder(List<string> calls) : Component
    {
        protected override void OnCreated() => calls.Add("created");

        protected override void OnEnabled() => calls.Add("enabled");

        protected override void OnStarted() => calls.Add("start");

        protected override void OnUpdate() => calls.Add("update");

        protected override void OnLateUpdate() => calls.Add("late");

        protected override void OnCameraMoved() => calls.Add("camera");

        protected override void OnDisabled() => calls.Add("disabled");

        protected override void OnDestroyed() => calls.Add("destroyed");
    }
}
