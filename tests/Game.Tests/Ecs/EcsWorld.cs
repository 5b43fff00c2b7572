/*
 * Hosts a game world for tests: an Application on a real GameLoop, with FakeServices in place of
 * outside services. The Application takes its bindings from Install, after which a test adds a
 * hero or places objects and calls Step to run the systems. Creating a world also replaces the
 * shared Contexts instance.
 */
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Tests.Ecs;

/// <summary>Runs entities in the real loop, with the systems that a test binds.</summary>
internal sealed class EcsWorld : IInstaller, IDisposable
{
    private readonly Action<Bindings> _systems;
    private readonly Application _application;

    public EcsWorld(Action<Bindings>? systems = null)
    {
        _systems = systems ?? (_ => { });
        // Install reads _systems, so the field has to be set before the Application receives this
        // object.
        _application = new Application(Loop, new AssetStore(), this);
    }

    public GameLoop Loop { get; } = new(seed: 1);
    public FakeServices FakeServices { get; } = new();
    public Contexts Contexts { get; } = Contexts.CreateSharedInstance();
    public GameContext Game => Contexts.Game;
    public IServices Services => _application.Services;

    public void Install(Bindings bind)
    {
        bind.Instance(FakeServices);
        bind.BindContexts(Contexts);
        bind.Single<ComponentDisposeSystem<GameEntity>>();
        _systems(bind);
        // Bound after the test's systems, so that they can still react to an entity flagged as
        // destroyed before cleanup removes it.
        bind.BindEventsAndCleanup();
        bind.Single<MainBootstrap>();
    }

    public void Step(int count = 1)
    {
        for (int i = 0; i < count; i++)
            Loop.Step();
    }

    /// <summary>Adds a hero at the origin.</summary>
    public CharacterView AddHero(string name = "hero")
    {
        var hero = new CharacterView();
        // The view joins the scene before its entity is created, and the latest hero added becomes
        // PlayerMain.
        Loop.Scene.Add(new SceneObject(name, hero) { Tag = CharactersHelper.MainPlayerTag });
        hero.CreateEntity(Game, Services);
        FakeServices.PlayerMain = hero;
        return hero;
    }

    /// <summary>Passes placed objects to the game as a level does at its start.</summary>
    public void Place(params List<Game.Ecs.Views.EntityPresent> presents)
    {
        var data = new SceneLoadedDto { entityPresents = presents };
        foreach (var receiver in Services.Get<IReadOnlyList<ISceneDataLoad>>())
            receiver.SetSceneData(data);
    }

    public void Dispose() => _application.Dispose();
}
