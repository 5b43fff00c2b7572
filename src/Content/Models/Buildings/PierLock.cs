using Keepshore.Content.Clips;
using Keepshore.Engine.Animation;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Models.Buildings;

/// <summary>A chain with a padlock between the posts of the future pier.</summary>
public static class PierLock
{
    /// <summary>Half of the distance between the posts, and the height of the chain at them, in metres.</summary>
    private const float HalfWidth = 2.15f, Height = .42f;

    private const int Links = 9;

    /// <summary>How far the chain hangs down in the middle, in metres.</summary>
    private const float Sag = .3f;

    private static readonly Solid Body = new SolidBuilder()
        .At(0, -.62f, 0).Block(.84f, .62f, .3f, .08f, Palette.Gold, 0xFFE27A).At(0, -.42f, -.16f).Box(.13f, .24f, .04f, Palette.Ink).Build("Padlock");

    private static readonly Solid Bow = new SolidBuilder()
        .At(0, -.06f, 0).Beam(new(-.24f, 0, 0), new(-.24f, .34f, 0), .11f, .11f, Palette.Steel)
        .Beam(new(.24f, 0, 0), new(.24f, .34f, 0), .11f, .11f, Palette.Steel)
        .Beam(new(-.29f, .34f, 0), new(.29f, .34f, 0), .11f, .11f, Palette.Steel).Build("Shackle");

    public static SceneObject Make()
    {
        var padlock = new SceneObject("Padlock", new Animator(ThingMotions.Padlock), new AnimationHelper()).At(0, 0, Army.SecondPosts);
        padlock.Add(new SceneObject(ThingClips.LeftChain, new Model(MakeChain(1))).At(-HalfWidth, Height, 0));
        padlock.Add(new SceneObject(ThingClips.RightChain, new Model(MakeChain(-1))).At(HalfWidth, Height, 0));
        padlock.Add(new SceneObject(ThingClips.Lock, new Model(Body)).At(0, Height - Sag, 0)).Add(new SceneObject(ThingClips.Shackle, new Model(Bow)));
        return padlock;
    }

    /// <summary>Makes the half of the chain that hangs at one post.</summary>
    /// <param name="side">1 if it extends to the right.</param>
    private static Solid MakeChain(int side)
    {
        var chain = new SolidBuilder();
        for (int i = 0; i < Links; i++)
        {
            float share = (i + .5f) / Links;
            // Every other link stands upright.
            var (height, depth) = i % 2 == 0 ? (.16f, .07f) : (.07f, .16f);
            chain.At(side * share * HalfWidth, -Sag * share * (2 - share) - height / 2, 0).Box(HalfWidth / Links + .05f, height, depth, Palette.Iron);
        }
        return chain.Build("Chain");
    }
}
