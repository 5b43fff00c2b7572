using Keepshore.Content.Clips;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Models.People;

/// <summary>
/// The look of a person: rigid parts on joints, about 1.8 m tall with a hat, facing +z. Clips find the joints by their names. The solids are made when
/// they are first needed.
/// </summary>
public sealed record PersonLook(string Name, Colour Shirt, Colour Trousers)
{
    /// <summary>Scale of held tools. They are larger than real ones, so that they are visible from the camera's distance.</summary>
    internal const float HeldSize = 1.3f;

    public const float BodyRadius = .4f;

    public Colour Hair { get; init; } = Palette.Hair;
    public Colour Skin { get; init; } = Palette.Skin;
    public Colour Boots { get; init; } = Palette.WoodDark;
    public Colour? Apron { get; init; }

    /// <summary>One of <see cref="Hats"/>.</summary>
    public Solid? Hat { get; init; }

    /// <summary>One or more of <see cref="Clothes"/>.</summary>
    public Action<SolidBuilder>? Wears { get; init; }

    public Solid? RightHand { get; init; }
    public Solid? LeftHand { get; init; }
    public Solid? Shield { get; init; }

    /// <summary>How a soldier or raider strikes. The hero and the workers strike as their tool requires.</summary>
    public Blow Blow { get; init; } = PeopleMotions.Slash;

    /// <summary>Scale of width and height.</summary>
    public (float Width, float Height) Size { get; init; } = (1, 1);

    /// <summary>Picture of head and hat, for windows.</summary>
    public ModelPicture Portrait => field ??= new ModelPicture(() => Parts[1], yaw: 200, pitch: 8);

    private Solid[] Parts => field ??= [MakeTorso(), MakeHead(), MakeArm(), MakeLeg()];

    /// <summary>
    /// Makes the joints with their parts, with an animator and with everything that the look holds. Other tools are added below "Hand", loads below "Back".
    /// </summary>
    public SceneObject Make()
    {
        var animator = new Animator(PeopleMotions.All);
        var root = new SceneObject(Name, animator, new BlobShadow(.62f * Size.Width));
        var frame = root.Add(new SceneObject("Frame"));
        frame.Transform.LocalScale = new Vector3(Size.Width, Size.Height, Size.Width);
        var hips = AddJoint(frame, "Hips", 0, .5f, 0, Parts[0]);
        AddJoint(hips, "Head", 0, .58f, 0, Parts[1]);
        AddJoint(hips, "Back", 0, .12f, -.46f);
        var (left, right) = (AddJoint(hips, "LeftArm", -.38f, .52f, 0, Parts[2]), AddJoint(hips, "RightArm", .38f, .52f, 0, Parts[2]));
        Hold(AddJoint(right, "Hand", 0, -.38f, .04f), RightHand);
        Hold(AddJoint(left, "LeftHand", 0, -.38f, .04f), LeftHand);
        if (Shield is not null)
            AddJoint(left, "Shield", -.1f, -.3f, .18f, Shield).Transform.LocalAngles = new Vector3(-8, -35, 0);
        AddJoint(frame, "LeftLeg", -.15f, .5f, 0, Parts[3]);
        AddJoint(frame, "RightLeg", .15f, .5f, 0, Parts[3]);
        // Effects appear at these objects, which are found by their names.
        AddJoint(root, "VfxPointDeath", 0, .2f, 0);
        AddJoint(root, "ShieldSpawnRoot", 0, .9f, 0);
        animator.SetFlag(CharacterMotions.Armed, RightHand is not null);
        return root;
    }

    /// <summary>Makes the body of a person whom trigger zones notice.</summary>
    internal static Body MakeBody() => new(Shape.Upright(BodyRadius, 1.8f));

    private static SceneObject AddJoint(SceneObject parent, string name, float x, float y, float z, Solid? part = null)
    {
        var joint = parent.Add(new SceneObject(name).At(x, y, z));
        if (part is not null)
            joint.Add(new Model(part));
        return joint;
    }

    private static void Hold(SceneObject hand, Solid? tool)
    {
        hand.Transform.LocalAngles = new(75, 0, 0);
        if (tool is not null)
            hand.Add(new SceneObject("Tool", new Model(tool))).Transform.LocalScale = new Vector3(HeldSize);
    }

    private Solid MakeArm() => new SolidBuilder()
        .At(0, -.3f, 0).Block(.2f, .36f, .22f, .05f, Shirt).At(0, -.45f, 0).Block(.19f, .17f, .2f, .03f, Skin).Build(Name + "Arm");

    private Solid MakeLeg() => new SolidBuilder()
        .At(0, -.34f, 0).Box(.21f, .36f, .23f, Trousers).At(0, -.5f, .04f).Block(.24f, .18f, .34f, .05f, Boots).Build(Name + "Leg");

    private Solid MakeTorso()
    {
        var builder = new SolidBuilder()
            .At(0, -.06f, 0).Box(.56f, .16f, .4f, Trousers)
            .At(0, .06f, 0).Block(.64f, .56f, .46f, .08f, Shirt)
            .At(0, .04f, 0).Box(.66f, .09f, .48f, Palette.WoodDark).At(0, .03f, .24f).Box(.13f, .11f, .03f, Palette.Gold);
        if (Apron is { } colour)
        {
            builder.At(0, -.2f, .235f).Box(.48f, .6f, .04f, colour, .85f).At(.17f, .36f, .235f).Box(.07f, .22f, .04f, colour)
                .At(-.17f, .36f, .235f).Box(.07f, .22f, .04f, colour).At(0, 0, .26f).Box(.26f, .13f, .02f, Palette.Cream);
        }
        Wears?.Invoke(builder);
        return builder.Build(Name + "Body");
    }

    private Solid MakeHead()
    {
        // The head has eight sides. Half a side of rotation turns one of them to the front.
        var builder = new SolidBuilder()
            // A jaw that narrows more would face the ground, and its shade would look like a beard.
            .At(0, 0, 0, 22.5f).Cone(.28f, .355f, .045f, 8, Skin)
            .At(0, .045f, 0, 22.5f).Cone(.355f, .37f, .365f, 8, Skin)
            .At(0, .41f, 0, 22.5f).Cone(.37f, .24f, .14f, 8, Hair)
            .At(0, .14f, -.06f, 22.5f).Cone(.375f, .385f, .28f, 8, Hair)
            .At(0, .38f, .29f).Box(.42f, .09f, .12f, Hair, .8f);
        foreach (int side in SolidBuilder.Sides)
        {
            builder.At(side * .12f, .24f, .345f).Box(.075f, .12f, .02f, Palette.Ink)
                .At(side * .12f + .015f, .31f, .36f).Box(.028f, .03f, .012f, Palette.Cream)
                .At(side * .2f, .165f, .335f).Box(.08f, .05f, .02f, Colour.Mix(Skin, Palette.Cheek, .6f));
        }
        builder.At(0, .2f, .34f).Box(.065f, .065f, .06f, Colour.Mix(Skin, Palette.Cheek, .4f)).At(0, .15f, .335f).Box(.1f, .022f, .02f, Palette.RedDark);
        if (Hat is not null)
            builder.At(0, .52f, 0).Add(Hat);
        return builder.Build(Name + "Head");
    }
}
