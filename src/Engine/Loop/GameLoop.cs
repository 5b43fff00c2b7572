using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Texts;
using Keepshore.Engine.Display;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Input;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Sounds;
using Keepshore.Engine.Timing;
using Keepshore.Engine.Triggers;
using Keepshore.Engine.Tweens;

namespace Keepshore.Engine.Loop;

/// <summary>Runs everything that happens in a step, in one fixed order, with or without a window.</summary>
public sealed class GameLoop
{
    /// <param name="ruler">Measures text. A program with a window gives its fonts.</param>
    public GameLoop(Clock? clock = null, int? seed = null, ITextRuler? ruler = null)
    {
        Clock = clock ?? new Clock();
        Random = seed is { } given ? new Random(given) : new Random();
        Log = new Log();
        Scene = new Scene(Log);
        Triggers = new TriggerSystem(Scene);
        Navigation = new NavigationSystem(Scene, Clock, Log);
        Behaviour = new BehaviourSystem(Scene, Clock, Log);
        Tweens = new TweenSystem(Scene, Clock, Log);
        Flights = new FlightSystem(Scene, Clock, Random, Log);
        Cameras = new CameraSystem(Scene, Screen, Clock);
        Director = new CameraDirector(Scene, Clock, Control, Log);
        Animation = new AnimationSystem(Scene, Cameras, Clock, Log);
        Particles = new ParticleSystem(Scene, Clock);
        Canvases = new CanvasSystem(Scene, Screen, Cameras.View, ruler ?? new PlainRuler(), Log);
        Input = new InputSystem(Canvases.Presses, Screen, Control);
        Sounds = new SoundSystem(Scene);
        Clock.GameTimers.OnFault = Clock.RealTimers.OnFault = Log.Exception;
    }

    public Log Log { get; }
    public Clock Clock { get; }
    public Random Random { get; }
    public Scene Scene { get; }
    public Screen Screen { get; } = new();
    public Quality Quality { get; } = new();
    public InputSystem Input { get; }
    public TriggerSystem Triggers { get; }
    public NavigationSystem Navigation { get; }
    public BehaviourSystem Behaviour { get; }
    public TweenSystem Tweens { get; }
    public FlightSystem Flights { get; }
    public AnimationSystem Animation { get; }
    public ParticleSystem Particles { get; }
    public CameraSystem Cameras { get; }
    public Control Control { get; } = new();
    public CameraDirector Director { get; }
    public CanvasSystem Canvases { get; }
    public SoundSystem Sounds { get; }

    /// <summary>The services with work in each step; null before the game is composed.</summary>
    public IStepped? Services { get; set; }

    public void Step()
    {
        Services?.ChangeLevel();
        Clock.Advance();
        Input.Step();

        Triggers.Step();
        Services?.FixedTick();

        Navigation.Step();

        Scene.Update();
        Behaviour.Step();
        Services?.Tick();
        Tweens.Step();
        Flights.Step();
        Clock.RunTimers();

        Animation.Step();
        Particles.Step();

        Scene.LateUpdate();
        Services?.LateTick();

        Director.Step();
        Cameras.Step();
        Scene.FollowCamera();
        Sounds.Step();

        Scene.Release();
    }
}

/// <summary>The services of the running containers, as the loop sees them.</summary>
public interface IStepped
{
    /// <summary>Changes the level if that was requested. Called between two steps, the only time at which a level may end.</summary>
    void ChangeLevel();

    void FixedTick();

    void Tick();

    void LateTick();
}
