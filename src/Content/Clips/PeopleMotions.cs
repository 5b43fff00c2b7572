using Keepshore.Engine.Animation;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Clips;

/// <summary>What everybody on the islands can do, and what the game calls it.</summary>
public static class PeopleMotions
{
    public static readonly MotionSet All = new(
        new MotionLayer("Body",
            new Motion(PeopleClips.Run) { While = CharacterMotions.Speed, Above = .05f },
            new Motion(PeopleClips.Idle)),
        new MotionLayer("Arms",
            new Motion(PeopleClips.Carry) { While = "Stack" },
            new Motion(PeopleClips.Waving) { While = CharacterMotions.Waving },
            new Motion(PeopleClips.Talk) { While = "talking" },
            new Motion(PeopleClips.Shoulder) { While = CharacterMotions.Armed }),
        new MotionLayer("Work",
            Blow(PeopleClips.Strike, "attackAxe"),
            Blow(PeopleClips.Pick, "attackPickaxe"),
            Blow(PeopleClips.Slash, "attackSword"),
            Blow(PeopleClips.Cut, "attackScissors"),
            new Motion(PeopleClips.CastRod) { Trigger = "fishStart", Holds = true },
            new Motion(PeopleClips.HoldRod) { Trigger = "fishIdle" },
            new Motion(PeopleClips.PullRod) { Trigger = "fishEnd" },
            new Motion(PeopleClips.Take) { Trigger = "buy" },
            new Motion(PeopleClips.Take) { Trigger = "sell" },
            new Motion(null) { Trigger = "attackStop" }),
        new MotionLayer("Whole",
            new Motion(PeopleClips.Victory) { Trigger = CharacterMotions.Victory },
            new Motion(PeopleClips.GetBuff) { Trigger = CharacterMotions.GetBuff },
            new Motion(PeopleClips.Death) { Trigger = "death", Holds = true }));

    private static Motion Blow(Clip clip, string trigger) => new(clip) { Trigger = trigger, SpeedBy = CharacterMotions.AttackSpeed, Blend = .06f };
}
