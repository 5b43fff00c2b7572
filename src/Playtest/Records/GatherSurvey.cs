using System.Numerics;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Records;

/// <summary>
/// Lets the hero stop all around trees, rocks, plants and shoals, where a player would say that he is there, and finds the places at which he does nothing.
/// </summary>
public sealed class GatherSurvey
{
    /// <summary>Time after which a player says that nothing happens, and for which the hero is watched at each place, in seconds.</summary>
    private const float Patience = 5, Duration = 15;

    /// <summary>Maximum distance from the hero's feet to what he could gather, in metres.</summary>
    private const float Beside = 1.5f;

    /// <summary>Distance from the hero's feet to the ground that his body covers on the screen, in metres.</summary>
    private const float BodyReach = 2.7f;

    /// <summary>Distance by which his body may miss the thing on the screen, in metres.</summary>
    private const float Miss = .9f;

    /// <summary>Distance between two places around a thing, and from its middle to the last ones, in metres.</summary>
    private const float Spacing = 1.2f, Reach = 4.8f;

    private readonly WindowlessGame _game;
    private readonly HeroStance _stance;
    private readonly InteractiveObject[] _things;
    private readonly List<Idleness> _idle = [];

    /// <param name="samples">Maximum number of things of each kind.</param>
    public GatherSurvey(WindowlessGame game, int samples)
    {
        _game = game;
        _stance = game.Application.Services.Get<HeroStance>();
        _things = [.. game.Loop.Scene.FindAll<InteractiveObject>()];
        var hero = game.Player.Hero.Require<Agent>();
        var home = hero.Transform.Position;
        InteractiveObject[] chosen = [.. _things.GroupBy(static thing => thing.Object.Name).SelectMany(kind => kind.Where((_, i) => i % (kind.Count() / samples + 1) == 0))];
        foreach (var k in chosen.DistinctBy(static t => t.Object.Name)) Console.WriteLine($"RADIUS {k.Object.Name} {RadiusOf(k)} {k.Transform.Position}");
        // Each round leads to other things, so that the first ones have grown back.
        for (float z = -Reach; z <= Reach; z += Spacing)
        {
            for (float x = -Reach; x <= Reach; x += Spacing)
            {
                foreach (var thing in chosen)
                {
                    var place = thing.Transform.Position + new Vector3(x, 0, z);
                    if (IsBeside(thing, place) && game.Loop.Navigation.HasPath(home, place with { Y = 0 }, hero.Areas))
                        Stop(thing, place with { Y = 0 });
                }
            }
        }
        _stance.Put(home);
    }

    /// <summary>Number of places at which the hero stopped.</summary>
    public int Stops { get; private set; }

    public IReadOnlyList<Idleness> Idle => _idle;

    private void Stop(InteractiveObject thing, Vector3 place)
    {
        _stance.Put(place);
        var hero = _game.Player.Hero.Transform;
        if (CharactersHelper.FlatDistance(hero.Position, place) > .3f)
            return;
        _game.Player.HoldKeys(.02f, Engine.Devices.Key.Up);
        // A hero who came for a mark may have no time for a tree.
        if (_stance.Mark is not null)
            return;
        Stops++;
        var (idleTime, health, hasWorked) = (0f, Health(), false);
        for (float time = 0; time < Duration; time += .1f)
        {
            _game.Player.Wait(.1f);
            float left = Health();
            bool works = left < health;
            health = left;
            hasWorked |= works;
            idleTime = works || !_things.Any(item => IsBeside(item, hero.Position)) ? 0 : idleTime + .1f;
            if (idleTime < Patience)
                continue;
            var near = _things.Where(item => IsBeside(item, hero.Position)).MinBy(item => CharactersHelper.FlatDistance(item.Transform.Position, hero.Position))!;
            _idle.Add(new Idleness(thing.Object.Name, hero.Position, near.Transform.Position - hero.Position, hasWorked));
            return;
        }

        float Health() => _things.Where(item => !item.IsGone && CharactersHelper.FlatDistance(item.Transform.Position, hero.Position) < 6).Sum(static item => item.CurrentHealth);
    }

    /// <summary>Whether a player would say that the hero stands at the thing.</summary>
    private bool IsBeside(InteractiveObject thing, Vector3 feet)
    {
        if (thing.IsGone || !thing.CanCollect)
            return false;
        var (place, radius) = (thing.Transform.Position, RadiusOf(thing));
        var body = feet with { Z = Math.Clamp(place.Z, feet.Z, feet.Z + BodyReach) };
        return CharactersHelper.FlatDistance(feet, place) <= radius + Beside || CharactersHelper.FlatDistance(body, place) <= radius + Miss;
    }

    /// <summary>Radius of the thing as it is seen, in metres.</summary>
    private static float RadiusOf(InteractiveObject thing) => thing.Object.Find<Model>()?.Solid.Bounds.Size is { } size ? (size.X + size.Z) / 4 : 0;

    /// <summary>A place at which the hero did nothing.</summary>
    /// <param name="Offset">From him to the nearest thing that he could have gathered.</param>
    /// <param name="HasWorked">Whether he had gathered something there before.</param>
    public readonly record struct Idleness(string Kind, Vector3 Place, Vector3 Offset, bool HasWorked);
}
