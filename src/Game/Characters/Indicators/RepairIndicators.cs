using Keepshore.Engine.Assets;
using Keepshore.Game.Characters.Harvest;

namespace Keepshore.Game.Characters.Indicators;

/// <summary>Shows a ring over each resource that is growing back, while the hero is near it. The ring fills until the resource is whole again.</summary>
public sealed class RepairIndicators(SignalBus signals, IServices services, AssetStore assets, IMainPlayerProvider characters, Clock clock, Lifetime lifetime)
    : IInitializable, ITickable
{
    private const string RingPath = "Effects/RepairRing";

    /// <summary>
    /// Maximum distance to the hero at which a ring is visible, in metres. It is little more than the reach of his tools, so that few rings cover the
    /// ground.
    /// </summary>
    private const float MaxDistance = 3.5f;

    /// <summary>Time in which a resource falls or breaks, in seconds. A ring over a tree that still stands would look like the work at it.</summary>
    private const float FallTime = 1;

    /// <summary>Number of parts in which the ring fills. Each new part repaints its canvas, so there are few.</summary>
    private const int Parts = 40;

    private readonly List<Timer> _timers = [];
    private readonly Stack<UiInteractView> _free = [];

    public bool AreShown { get; set; } = true;

    public void Initialize() => signals.GetStream<SignalShowRepairIndicator>().Subscribe(Begin).TiedTo(lifetime);

    public void Tick()
    {
        for (int i = _timers.Count - 1; i >= 0; i--)
        {
            var timer = _timers[i];
            float share = (float)((clock.Time - timer.Start) / timer.Seconds);
            bool isOver = share >= 1 || timer.Thing.IsGone;
            bool hasFallen = clock.Time - timer.Start > FallTime;
            Show(timer, AreShown && hasFallen && !isOver && characters.PlayerMain is { } hero
                && Vector3.Distance(hero.Transform.Position, timer.Place) < MaxDistance);
            timer.Ring?.SetProgress(MathF.Floor(share * Parts) / Parts);
            if (isOver)
                _timers.RemoveAt(i);
        }
    }

    private void Begin(SignalShowRepairIndicator signal) => _timers.Add(new Timer(signal.WorldPosition, signal.TargetGo, clock.Time, signal.RepairTime));

    private void Show(Timer timer, bool isShown)
    {
        if (isShown == timer.Ring is not null)
            return;
        if (timer.Ring is { } ring)
        {
            ring.SetActive(false);
            _free.Push(ring);
            timer.Ring = null;
            return;
        }
        timer.Ring = _free.Count > 0 ? _free.Pop() : services.Copy(assets.Require<Template<SceneObject>>(RingPath)).Find<UiInteractView>(alsoInactive: true)!;
        timer.Ring.Object.Parent!.Transform.Position = timer.Place + new Vector3(0, 1.3f, 0);
        timer.Ring.SetActive(true);
    }

    private sealed class Timer(Vector3 place, SceneObject thing, double start, float seconds)
    {
        public Vector3 Place => place;
        public SceneObject Thing => thing;
        public double Start => start;
        public float Seconds => seconds;
        public UiInteractView? Ring { get; set; }
    }
}
