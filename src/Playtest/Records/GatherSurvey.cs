using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Records;

/// <summary>
/// Lets the hero stop all around trees, rocks, plants and shoals, wherever a player would say that he stands beside them, and finds the places at which
/// he does nothing.
/// </summary>
public sealed class GatherSurvey
{
    /// <summary>Time for which the hero is watched at each place, and after which a player says that nothing happens, in seconds.</summary>
    private const float Duration = 15, Patience = 5;

    /// <summary>Distance between two places around a thing, and from its middle to the last ones, in metres.</summary>
    private const float Spacing = 1.2f, Reach = 4.8f;

    /// <summary>Maximum distance from the hero's feet to the edge of a thing beside him, in metres.</summary>
    private const float Beside = 1.5f;

    /// <summary>Maximum distance by which the ground that his head covers on the screen may miss the thing, in metres.</summary>
    private const float Miss = .9f;

    /// <summary>Maximum distance at which his blows hit anything, in metres.</summary>
    private const float WorkReach = 6;

    private readonly ScriptedPlayer _player;
    private readonly HeroStance _stance;
    private readonly InteractiveObject[] _things;
    private readonly List<IdleStop> _idleStops = [];

    /// <param name="samples">Approximate number of things of each kind.</param>
    public GatherSurvey(ScriptedPlayer player, IServices services, int samples)
    {
        (_player, _stance) = (player, services.Get<HeroStance>());
        _things = [.. player.Loop.Scene.FindAll<InteractiveObject>()];
        InteractiveObject[] chosen = [.. _things.GroupBy(static thing => thing.Object.Name)
            .SelectMany(kind => kind.Where((_, i) => i % (kind.Count() / samples + 1) == 0))];
        var home = Feet;
        // He visits all things before he comes back to the first one, so that it has grown back.
        for (float z = -Reach; z <= Reach; z += Spacing)
        {
            for (float x = -Reach; x <= Reach; x += Spacing)
            {
                foreach (var thing in chosen)
                {
                    var place = (thing.Transform.Position + new Vector3(x, 0, z)) with { Y = 0 };
                    if (IsBeside(thing, place) && player.Loop.Navigation.HasPath(home, place, player.Hero.Require<Agent>().Areas))
                        Stop(thing, place);
                }
            }
        }
        _stance.Put(home);
    }

    /// <summary>Number of places at which the hero stopped.</summary>
    public int Stops { get; private set; }

    /// <summary>The places at which he did nothing.</summary>
    public IReadOnlyList<IdleStop> IdleStops => _idleStops;

    /// <summary>The farthest that he went from a place by himself, in metres.</summary>
    public float MaxWalk { get; private set; }

    private Vector3 Feet => _player.Hero.Transform.Position;

    private void Stop(InteractiveObject thing, Vector3 place)
    {
        _stance.Put(place);
        // The player's last touch of a key.
        _player.HoldKeys(.02f, Key.Up);
        // At some places there is no ground, and at some he stands for a mark.
        if (CharactersHelper.FlatDistance(Feet, place) > .3f || _stance.Mark is not null)
            return;
        Stops++;
        const float Interval = .1f;
        var (start, idleTime, health, hasWorked) = (Feet, 0f, MeasureHealth(), false);
        for (float time = 0; time < Duration && idleTime < Patience; time += Interval)
        {
            _player.Wait(Interval);
            float left = MeasureHealth();
            bool isWorking = left < health;
            health = left;
            hasWorked |= isWorking;
            idleTime = isWorking || !_things.Any(item => IsBeside(item, Feet)) ? 0 : idleTime + Interval;
        }
        MaxWalk = MathF.Max(MaxWalk, CharactersHelper.FlatDistance(start, Feet));
        if (idleTime >= Patience)
            _idleStops.Add(new IdleStop(thing.Object.Name, start, Feet, hasWorked));
    }

    private float MeasureHealth()
        => _things.Where(thing => !thing.IsGone && CharactersHelper.FlatDistance(thing.Transform.Position, Feet) < WorkReach)
            .Sum(static thing => thing.CurrentHealth);

    /// <summary>Whether a player would say that the hero stands beside the thing.</summary>
    private static bool IsBeside(InteractiveObject thing, Vector3 feet)
    {
        if (thing.IsGone || !thing.CanCollect)
            return false;
        var (place, size) = (thing.Transform.Position, thing.Object.Find<Model>()?.Solid.Bounds.Size ?? default);
        float radius = (size.X + size.Z) / 4;
        var body = MarkReach.CoveredNear(place, feet, MarkReach.Head);
        return CharactersHelper.FlatDistance(feet, place) <= radius + Beside || CharactersHelper.FlatDistance(body, place) <= radius + Miss;
    }

    /// <summary>A place at which the hero did nothing.</summary>
    /// <param name="Thing">Name of what he came for.</param>
    /// <param name="End">Where he stood idle at last.</param>
    /// <param name="HasWorked">Whether he had gathered something before.</param>
    public readonly record struct IdleStop(string Thing, Vector3 Place, Vector3 End, bool HasWorked);
}
