/*
 * Builds people from four solids: body, head, arm and leg. The constructor makes the solids once
 * from colours, hat and clothes, and Make can then be called repeatedly to get new trees of joints
 * that share them. Left and right limbs use the same solid. Joint adds a named node with an
 * optional part and returns it, so that further joints can hang from it.
 */
using Keepshore.Engine.Animation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Models.People;

/// <summary>
/// Somebody made of rigid parts on joints, looking along +z, 1.8 m tall. Clips know the joints by their names.
/// </summary>
public sealed class Figure
{
    private readonly Solid _body;
    private readonly Solid _head;
    private readonly Solid _arm;
    private readonly Solid _leg;

    /// <summary>
    /// Anything left null falls away, except skin, which becomes Palette.Skin.
    /// </summary>
    public Figure(string name, Colour shirt, Colour trousers, Colour hair, Solid? hat = null, Colour? skin = null, Colour? apron = null, Action<SolidBuilder>? more = null)
    {
        var bare = skin ?? Palette.Skin;
        _body = MakeBody(name, shirt, trousers, apron, more);
        _head = MakeHead(name, hair, bare, hat);
        // The origin is the shoulder, so the arm swings about its upper end. The hand reaches up
        // into the sleeve, which leaves no gap.
        _arm = new SolidBuilder().At(0, -.3f, 0).Block(.2f, .36f, .22f, .05f, shirt).At(0, -.45f, 0).Block(.19f, .17f, .2f, .03f, bare).Build(name + "Arm");
        // The origin is the hip, and the sole lies at -.5. With the joint at .5, the feet stand on
        // the ground.
        _leg = new SolidBuilder().At(0, -.34f, 0).Box(.21f, .36f, .23f, trousers).At(0, -.5f, .04f).Block(.24f, .18f, .34f, .05f, Palette.WoodDark)
            .Build(name + "Leg");
    }

    /// <summary>The joints with their parts; what is held goes below "Hand", what is carried below "Back".</summary>
    public SceneObject Make(string name, MotionSet motions)
    {
        var root = new SceneObject(name, new Animator(motions), new BlobShadow(.62f));
        // Head, back and arms hang from the hips, but the legs from the root, so a clip can move
        // the upper body without lifting the feet.
        var hips = Joint(root, "Hips", 0, .5f, 0, _body);
        Joint(hips, "Head", 0, .58f, 0, _head);
        Joint(hips, "Back", 0, .12f, -.3f);
        Joint(hips, "LeftArm", -.38f, .52f, 0, _arm);
        // "Hand" is a child of the right arm, so what is held follows its swing. The angle tips it
        // by 75 degrees about the x axis.
        var hand = Joint(Joint(hips, "RightArm", .38f, .52f, 0, _arm), "Hand", 0, -.38f, .04f);
        hand.Transform.LocalAngles = new(75, 0, 0);
        // Where effects of its clips and of the rules appear.
        Joint(root, "VfxPointDeath", 0, .2f, 0);
        Joint(root, "ShieldSpawnRoot", 0, .9f, 0);
        Joint(root, "LeftLeg", -.15f, .5f, 0, _leg);
        Joint(root, "RightLeg", .15f, .5f, 0, _leg);
        return root;
    }

    private static SceneObject Joint(SceneObject parent, string name, float x, float y, float z, Solid? part = null)
    {
        var joint = part is null ? new SceneObject(name) : new SceneObject(name, new Model(part));
        joint.Transform.LocalPosition = new(x, y, z);
        return parent.Add(joint);
    }

    private static Solid MakeBody(string name, Colour shirt, Colour trousers, Colour? apron, Action<SolidBuilder>? more)
    {
        var builder = new SolidBuilder()
            .At(0, -.06f, 0).Box(.56f, .16f, .4f, trousers)
            .At(0, .06f, 0).Block(.64f, .56f, .46f, .08f, shirt)
            .At(0, .04f, 0).Box(.66f, .09f, .48f, Palette.WoodDark).At(0, .03f, .24f).Box(.13f, .11f, .03f, Palette.Gold);
        // Without an apron the pattern doesn't match and nothing is added. The apron lies just in
        // front of the shirt, and its pocket a little further out.
        if (apron is { } colour)
        {
            builder.At(0, -.2f, .235f).Box(.48f, .6f, .04f, colour, .85f).At(.17f, .36f, .235f).Box(.07f, .22f, .04f, colour)
                .At(-.17f, .36f, .235f).Box(.07f, .22f, .04f, colour).At(0, .0f, .26f).Box(.26f, .13f, .02f, Palette.Cream);
        }
        // Runs last, with the origin still at the hips, because after Build nothing more can join
        // this solid.
        more?.Invoke(builder);
        return builder.Build(name + "Body");
    }

    private static Solid MakeHead(string name, Colour hair, Colour skin, Solid? hat)
    {
        // Eight sides, one of them to the front.
        var builder = new SolidBuilder()
            .At(0, 0, 0, 22.5f).Cone(.24f, .37f, .15f, 8, skin)
            .At(0, .15f, 0, 22.5f).Cone(.37f, .37f, .26f, 8, skin)
            .At(0, .41f, 0, 22.5f).Cone(.37f, .24f, .14f, 8, hair, hair)
            .At(0, .14f, -.06f, 22.5f).Cone(.375f, .385f, .28f, 8, hair)
            .At(0, .38f, .29f).Box(.42f, .09f, .12f, hair, .8f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The flat front of the head is about .342 from the centre (.37 times the cosine of
            // 22.5 degrees), so an eye at .345 is half sunk in it. The glint is moved by +.015 on
            // both eyes, not mirrored, as if lit from one side.
            builder.At(side * .12f, .24f, .345f).Box(.075f, .12f, .02f, Palette.Ink)
                .At(side * .12f + .015f, .31f, .36f).Box(.028f, .03f, .012f, Palette.Cream)
                .At(side * .2f, .165f, .335f).Box(.08f, .05f, .02f, Colour.Mix(skin, Palette.Cheek, .6f));
        }
        builder.At(0, .2f, .34f).Box(.065f, .065f, .06f, Colour.Mix(skin, Palette.Cheek, .4f)).At(0, .15f, .335f).Box(.1f, .022f, .02f, Palette.RedDark);
        // This height is the origin that hats are built around.
        if (hat is not null)
            builder.At(0, .52f, 0).Add(hat);
        return builder.Build(name + "Head");
    }
}
