/*
 * Makes a bridge from one solid to look at and one plain box to walk on. The solid is built once
 * and shared by all bridges, while Make gives each its own scene object. Width and Length size
 * both the planks and the Deck, so the two stay in step.
 */
using Keepshore.Content.Models;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Planks on ropes between two rocks, wide enough for a squad.</summary>
internal static class RopeBridge
{
    public const float Width = 5.2f;

    private const float Length = 5.4f;

    private static readonly Solid Look = MakeLook();

    public static SceneObject Make()
        => new("RopeBridge", new Model(Look) { CastsShadow = true }, new Deck(Shape.Box(new Vector3(Width, .2f, Length), new Vector3(0, -.05f, 0))));

    private static Solid MakeLook()
    {
        var bridge = new SolidBuilder();
        const int Planks = 11;
        // Each plank has a slot of 5.4 / 11 = .49 and leaves .09 of it open. The remainders shift
        // planks by -.06, 0 and .06 in turn. Dividing by 2f keeps the row centred for an even
        // count too.
        for (int i = 0; i < Planks; i++)
            bridge.At(i * 7 % 3 * .06f - .06f, -.05f, (i - (Planks - 1) / 2f) * Length / Planks, i * 5 % 3 - 1)
                .Box(Width - .4f, .1f, Length / Planks - .09f, i % 3 == 0 ? Palette.Wood : Palette.WoodLight);
        foreach (int side in SolidBuilder.Sides)
        {
            float x = side * (Width / 2 - .1f), end = Length / 2 - .1f;
            bridge.At(x, -.1f, -end).Cone(.15f, .12f, 1.35f, 7, Palette.Bark, Palette.CutWood)
                .At(x, -.1f, end).Cone(.15f, .12f, 1.35f, 7, Palette.Bark, Palette.CutWood);
            // The rope sags.
            Vector3[] rope = [new(x, 1.1f, -end), new(x, .8f, -end * .4f), new(x, .8f, end * .4f), new(x, 1.1f, end)];
            // The rope's points are already relative to the bridge, so the position of the last
            // post must not be added to them.
            bridge.At(0, 0, 0);
            for (int i = 0; i + 1 < rope.Length; i++)
                bridge.Beam(rope[i], rope[i + 1], .08f, .08f, Palette.Cream).Beam(rope[i] with { Y = 0 }, rope[i], .05f, .05f, Palette.Cream);
        }
        return bridge.Build("RopeBridge");
    }
}
