using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Characters;

/// <summary>The services that characters and the tasks of their graphs share. A service that only one part needs is injected into that part.</summary>
public sealed class CharacterServices(
    IServices container, GameContext game, SignalBus signals, CharactersHelper helper, NavigationSystem navigation, ITargetBuildingProvider buildings,
    TweenSystem tweens, Clock clock, Random random, Log log)
{
    public IServices Container => container;
    public GameContext Game => game;
    public SignalBus Signals => signals;
    public CharactersHelper Helper => helper;
    public NavigationSystem Navigation => navigation;
    public ITargetBuildingProvider Buildings => buildings;
    public TweenSystem Tweens => tweens;
    public Clock Clock => clock;
    public Random Random => random;
    public Log Log => log;
}
