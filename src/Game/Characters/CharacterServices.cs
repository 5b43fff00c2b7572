using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Characters;

/// <summary>What characters and the tasks of their graphs ask of the game around them. Whatever one part alone needs, it asks for itself.</summary>
public sealed class CharacterServices(
    IServices container, GameContext game, SignalBus signals, CharactersHelper helper, NavigationSystem navigation, TweenSystem tweens, Clock clock, Random random, Log log)
{
    public IServices Container => container;

    public GameContext Game => game;

    public SignalBus Signals => signals;

    public CharactersHelper Helper => helper;

    public NavigationSystem Navigation => navigation;

    public TweenSystem Tweens => tweens;

    public Clock Clock => clock;

    public Random Random => random;

    public Log Log => log;
}
