using Keepshore.Engine.Animation;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Clips;

/// <summary>A way to strike: the trigger that starts it, and the clip with the event at which the blow lands.</summary>
public sealed record Blow(string Trigger, Clip Clip);

/// <summary>The movements of people, and the triggers, flags and numbers that start them.</summary>
public static class PeopleMotions
{
    /// <summary>Animator flag of people who talk.</summary>
    public const string Talking = "talking";

    public static readonly Blow Chop = new("attackAxe", PeopleClips.Chop);

    public static readonly Blow Pick = new("attackPickaxe", PeopleClips.Pick);

    public static readonly Blow Cut = new("attackScissors", PeopleClips.Cut);

    /// <summary>Casting lands no blow: a fisher waits for his catch, then pulls it out.</summary>
    public static readonly Blow Cast = new("fishStart", PeopleClips.CastRod), Wait = new("fishIdle", PeopleClips.HoldRod),
        Pull = new("fishEnd", PeopleClips.PullRod);

    public static readonly Blow Slash = new("attackSword", PeopleClips.Slash);

    /// <summary>No event lands this blow: its hits are spread over the time in which the blade crosses the enemies.</summary>
    public static readonly Blow Sweep = new("sweepSword", PeopleClips.Sweep);

    public static readonly Blow Thrust = new("attackSpear", PeopleClips.Thrust);

    public static readonly Blow Smash = new("attackHeavy", PeopleClips.Smash);

    public static readonly Blow Shoot = new("attackBow", PeopleClips.Shoot);

    public static readonly MotionSet All = new(
        new MotionLayer("Body",
            new Motion(PeopleClips.Run) { While = CharacterMotions.Speed, Above = .05f },
            new Motion(PeopleClips.Idle)),
        new MotionLayer("Arms",
            new Motion(PeopleClips.Carry) { While = CharacterMotions.Carrying },
            new Motion(PeopleClips.Waving) { While = CharacterMotions.Waving },
            new Motion(PeopleClips.Talk) { While = Talking },
            new Motion(PeopleClips.Shoulder) { While = CharacterMotions.Armed }),
        new MotionLayer("Work",
            Of(Chop),
            Of(Pick),
            Of(Cut),
            Of(Slash),
            Of(Sweep),
            Of(Thrust),
            Of(Smash),
            Of(Shoot),
            new Motion(Cast.Clip) { Trigger = Cast.Trigger, Holds = true },
            new Motion(Wait.Clip) { Trigger = Wait.Trigger },
            new Motion(Pull.Clip) { Trigger = Pull.Trigger },
            new Motion(PeopleClips.Take) { Trigger = CharacterMotions.Buy },
            new Motion(PeopleClips.Take) { Trigger = CharacterMotions.Sell },
            new Motion(null) { Trigger = CharacterMotions.StopWork }),
        new MotionLayer("Pain", new Motion(PeopleClips.Flinch) { Trigger = CharacterMotions.Hurt, Blend = .04f }),
        new MotionLayer("Whole",
            new Motion(PeopleClips.Victory) { Trigger = CharacterMotions.Victory },
            new Motion(PeopleClips.GetBuff) { Trigger = CharacterMotions.GetBuff },
            new Motion(PeopleClips.Death) { Trigger = CharacterMotions.Death, Holds = true }));

    private static Motion Of(Blow blow) => new(blow.Clip) { Trigger = blow.Trigger, SpeedBy = CharacterMotions.AttackSpeed, Blend = .06f };
}
