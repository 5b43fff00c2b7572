using Keepshore.Game.Characters.Hero;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>How near the hero has to come to a mark, in metres. Either his feet are near enough, or his body covers the mark on the screen.</summary>
/// <param name="Feet">Maximum distance from his feet.</param>
/// <param name="Body">Distance from his feet to the farthest ground that he covers on the screen, as far as it counts.</param>
/// <param name="Miss">Maximum distance by which that ground may miss the mark.</param>
public sealed record MarkReach(float Feet, float Body = 0, float Miss = 0)
{
    /// <summary>Radius of the visible ring at the hero's feet at home.</summary>
    public const float Ring = .87f;

    /// <summary>Distances to the ground that his head and his chest cover.</summary>
    public const float Head = 2.7f, Chest = 2;

    /// <summary>For goods, which cost nothing.</summary>
    public static readonly MarkReach Goods = new(2, Head, Miss: .9f);

    /// <summary>For marks that take goods.</summary>
    public static readonly MarkReach Stall = new(1.5f, Head);

    /// <summary>For marks that open a window. It is less, since the window would be in the way of somebody who stops for something else.</summary>
    public static readonly MarkReach Window = new(1.2f, Chest);

    /// <summary>For what is free once in a while, or costs a ticket if he says so.</summary>
    public static readonly MarkReach Claim = new(Ring, Head);

    /// <summary>For the price of the goal. He came for it, even if he stops a little short.</summary>
    public static readonly MarkReach GoalPrice = new(1.08f, Head, Miss: .5f);

    /// <summary>For any other price. He may want the money for something else, so he has to stand on it or on its edge.</summary>
    public static readonly MarkReach Price = new(.6f);

    /// <summary>For marks on a journey, where his ring is larger.</summary>
    public static readonly MarkReach OnJourney = new(Ring * LeaderCrown.RingFactor, Head);

    /// <summary>For marks that do something he can't take back. He has to stand on them: this is the distance to the outside of a foot.</summary>
    public static readonly MarkReach Decision = new(.3f);

    /// <summary>Whether a mark is near enough to a hero who stands at a place.</summary>
    internal bool Includes(TriggerZone mark, Vector3 hero) => mark.DistanceTo(hero) <= Feet || IsCovered(mark, hero);

    /// <summary>Whether the body of a hero who stands at a place covers a mark on the screen.</summary>
    internal bool IsCovered(TriggerZone mark, Vector3 hero) => mark.DistanceToBody(hero, Body) <= Miss;

    /// <summary>Returns the ground nearest to a place that a body covers on the screen, which shows the ground from the south.</summary>
    /// <param name="feet">Where the body stands.</param>
    /// <param name="reach">Distance from there to the farthest ground that it covers, in metres.</param>
    public static Vector3 CoveredNear(Vector3 place, Vector3 feet, float reach) => feet with { Z = Math.Clamp(place.Z, feet.Z, feet.Z + reach) };

    /// <param name="isGoal">Whether the current goal asks for the mark's price.</param>
    public static MarkReach Of(TriggerZone mark, bool isGoal, bool isOnJourney) => mark.Use switch
    {
        ZoneUse.Gives => Goods,
        ZoneUse.Takes => Stall,
        ZoneUse.Opens or ZoneUse.Costs when isOnJourney => OnJourney,
        ZoneUse.Opens => Window,
        ZoneUse.Costs when mark.CanvasTriggerZone is not CanvasBuild => Claim,
        ZoneUse.Costs => isGoal ? GoalPrice : Price,
        _ => Decision,
    };
}
