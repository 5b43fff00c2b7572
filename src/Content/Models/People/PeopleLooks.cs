/*
 * Turns an id into a coloured, dressed and armed figure: the hero's skins, townspeople, soldiers
 * and raiders. One array describes the looks, and their names become the keys of the dictionary
 * that the public members read. A look is plain data until its figure or portrait is needed;
 * PersonLook then builds four solids and keeps them. Figures of one id therefore share their
 * geometry, while each gets its own joints and animator. To add a person, add an entry to the
 * array; the lookups need no change.
 */
using Keepshore.Content.Clips;
using Keepshore.Content.Models.Props;

namespace Keepshore.Content.Models.People;

/// <summary>The looks of all people. The classes in Content/People add what makes characters of them.</summary>
public static class PeopleLooks
{
    /// <summary>Colours of clothes and hats.</summary>
    private static readonly Colour Brown = 0x6A4A34, Umber = 0x5A4038, Slate = 0x54607A, Smock = 0x8FA3BC, Linen = 0xC9A15E, Leather = 0x9C6B40,
        Rust = 0xA9714F;

    /// <summary>
    /// Shared by several looks, so a change here reaches them all: Blond is the hair of Miller and
    /// WorkerGrain, Ginger that of Wanderer, WorkerFish, Townswoman and HeavyMace, whose beard
    /// takes it too. Like the other colours, these must stay above the table. Static fields are
    /// initialised in the order of the text, and a table placed first would read colours that
    /// aren't set yet.
    /// </summary>
    private static readonly Colour Blond = 0xE9B95A, Ginger = 0xB4552D;

    /// <summary>Colours of raiders only.</summary>
    private static readonly Colour Hide = 0x6E5648, Soot = 0x4B4354, Wine = 0x6B2F3C, Ashen = 0xCFA98C;

    /// <summary>
    /// A second entry with the same name makes ToDictionary throw, and with it the first use of
    /// this class. What an entry leaves out takes PersonLook's default: SoldierSword and
    /// RaiderShield name no Blow, so they strike with Slash. Clothes joined with + are combined
    /// delegates, which draw into the torso in that order. Size scales the whole frame: HeavyMace's
    /// 1.25 and 1.08 give a scale of (1.25, 1.08, 1.25) and a shadow of .62 * 1.25 = .775.
    /// RightHand alone decides the Armed flag, so it starts false for gatherers with empty hands
    /// and for archers, whose bow is in LeftHand.
    /// </summary>
    private static readonly Dictionary<string, PersonLook> ById = new PersonLook[]
    {
        // The hero in each of his skins.
        new("Keeper", Palette.Blue, 0x5A4A78) { Hair = 0xF2B53C, Hat = Hats.Locks, Wears = Clothes.Cloak(Palette.Red) },
        new("Miller", Palette.Cream, 0x8A6A4A) { Hair = Blond, Hat = Hats.Straw, Apron = Palette.WoodLight, Wears = Clothes.Cloak(Palette.Orange) },
        new("Fisher", Palette.Teal, Palette.BlueDark) { Hair = Palette.Ink, Hat = Hats.Sailor, Wears = Clothes.Cloak(Palette.Cream) },
        new("Mason", Smock, Slate) { Hat = Hats.Cap(Palette.Orange), Apron = Palette.Rock, Wears = Clothes.Cloak(Palette.Orange) },
        new("Ranger", Palette.LeafDark, Brown) { Hat = Hats.Hood(Palette.Green), Wears = Clothes.Cloak(Palette.Green) + Clothes.Quiver },
        new("Storm", Palette.Violet, 0x3E3560) { Hair = Palette.Cream, Hat = Hats.Merchant, Wears = Clothes.Cloak(Palette.Gold) },
        new("Wanderer", Palette.Wall, Umber) { Hair = Ginger, Hat = Hats.Wide, Wears = Clothes.Cloak(0x9C3F66) + Clothes.Satchel },

        // Workers. Those who gather wear an apron in the colour of their good, and draw their tools when they work.
        new("WorkerWood", Palette.Red, Brown) { Hat = Hats.Cap(Palette.Green), Apron = Palette.Wood },
        new("WorkerStone", Smock, Slate) { Hair = Palette.Ink, Skin = Palette.SkinDark, Hat = Hats.Cap(Palette.Orange), Apron = Palette.Rock },
        new("WorkerGrain", Palette.Green, Brown) { Hair = Blond, Hat = Hats.Straw, Apron = Palette.Gold },
        new("WorkerFish", Palette.Cream, Palette.BlueDark) { Hair = Ginger, Hat = Hats.Wide, Apron = Palette.Teal },
        // In the colours of the tent, also from behind, so that he doesn't look like the first of the customers.
        new("Clerk", Palette.Cream, 0x4C4A66) { Hair = Palette.Ink, Hat = Hats.Cap(Palette.Red), Apron = Palette.Red, Wears = Clothes.Braces(Palette.Red) },
        new("Carrier", Palette.WoodLight, Slate) { Skin = Palette.SkinDark, Hat = Hats.Cap(Palette.Red), Apron = Palette.Blue, Wears = Clothes.Frame },

        // Townspeople. Customers carry a basket.
        new("Villager", Palette.Orange, 0x7D5A3C) { Hat = Hats.Straw, Wears = Clothes.Basket },
        new("Townswoman", Palette.Pink, 0xA04C6C) { Hair = Ginger, Hat = Hats.Bonnet, Apron = Palette.Cream },
        new("Sailor", Palette.Cream, Palette.BlueDark)
        {
            Hair = Palette.Ink, Skin = Palette.SkinDark, Hat = Hats.Sailor, Wears = Clothes.Stripes(Palette.Blue) + Clothes.Basket,
        },
        new("Merchant", Palette.Violet, 0x5B3F85) { Hat = Hats.Merchant, Wears = Clothes.Basket },
        new("Guest", Palette.Teal, 0x3A6B78) { Hair = 0xE9D9B8, Hat = Hats.Hood(Palette.Teal), Wears = Clothes.Basket },

        // The squad of spearmen wears blue, from straw hats to steel helmets.
        new("SoldierSpear", Palette.Blue, Brown) { Hat = Hats.Straw, RightHand = Arms.Spear, Blow = PeopleMotions.Thrust },
        new("SoldierSword", Palette.Blue, Slate) { Hat = Hats.Leather, Wears = Clothes.Vest(Leather), RightHand = Tools.Swords[0], Shield = Arms.Buckler },
        new("SoldierGuard", Palette.BlueDark, Slate)
        {
            Hat = Hats.Helmet(Palette.Steel, Palette.Blue), Wears = Clothes.Plate(Palette.Steel, Palette.Blue), RightHand = Tools.Swords[1],
            Shield = Arms.BlueShield,
        },

        // Archers wear green from the second rank on.
        new("ArcherHunter", Palette.WoodLight, Brown) { Hat = Hats.Hood(Leather), Wears = Clothes.Quiver, LeftHand = Arms.Bow, Blow = PeopleMotions.Shoot },
        new("ArcherRanger", Palette.LeafDark, Brown)
        {
            Hat = Hats.Hood(Palette.Green), Wears = Clothes.Cloak(Palette.Green) + Clothes.Quiver, LeftHand = Arms.Longbow, Blow = PeopleMotions.Shoot,
        },
        new("ArcherWarden", Palette.Green, 0x3E6B4A)
        {
            Hat = Hats.Feathered, Wears = Clothes.Plate(Palette.Steel, Palette.Gold) + Clothes.Quiver, LeftHand = Arms.GoldenBow, Blow = PeopleMotions.Shoot,
        },

        // Heavy soldiers wear red, and are broad and slow.
        new("HeavyMace", Palette.Red, Umber)
        {
            Size = (1.25f, 1.08f), Hair = Ginger, Hat = Hats.Leather, Wears = Clothes.Barrel + Clothes.Beard(Ginger), RightHand = Arms.Mace,
            Blow = PeopleMotions.Smash,
        },
        new("HeavyHalberd", Palette.RedDark, Umber)
        {
            Size = (1.25f, 1.12f), Hat = Hats.Helmet(Palette.Steel, Palette.Red), Wears = Clothes.Plate(Palette.Steel, Palette.Red),
            RightHand = Arms.Halberd, Blow = PeopleMotions.Smash,
        },
        new("HeavyPaladin", Palette.Steel, Palette.Iron)
        {
            Size = (1.3f, 1.18f), Boots = Palette.Steel, Hat = Hats.Great, Wears = Clothes.Plate(Palette.Steel, Palette.Gold) + Clothes.Cloak(Palette.Red),
            RightHand = Arms.Hammer, Blow = PeopleMotions.Smash,
        },

        // Farmers from the militia yard, and sailors from the tavern.
        new("Militia", Linen, Brown) { Hat = Hats.Straw, Wears = Clothes.Braces(Palette.WoodDark), RightHand = Arms.Pitchfork, Blow = PeopleMotions.Thrust },
        new("MilitiaVeteran", Linen, Brown)
        {
            Hat = Hats.Pot(Rust), Wears = Clothes.Vest(Leather) + Clothes.Beard(Palette.Hair), RightHand = Arms.Pitchfork, Blow = PeopleMotions.Thrust,
        },
        new("MilitiaGuard", Rust, Brown)
        {
            Hat = Hats.Leather, Wears = Clothes.Plate(Palette.IronLight, Leather) + Clothes.Beard(Palette.Hair), RightHand = Arms.Pitchfork,
            Blow = PeopleMotions.Thrust,
        },
        new("Recruit", Palette.Cream, Palette.BlueDark)
        {
            Hair = Palette.Ink, Hat = Hats.Scarf(Palette.Red), Wears = Clothes.Stripes(Palette.Blue), RightHand = Arms.Cutlass,
        },
        new("RecruitVeteran", 0x3C4A66, Palette.Ink)
        {
            Hair = Palette.Ink, Skin = Palette.SkinDark, Hat = Hats.Scarf(Palette.Ink), Wears = Clothes.Stripes(Palette.Red) + Clothes.Beard(Palette.Ink),
            RightHand = Arms.Cutlass, LeftHand = Arms.Cutlass,
        },

        // Raiders are dark, with bones and furs, so that they aren't mistaken for friends.
        new("RaiderClub", Hide, Soot)
        {
            Skin = Ashen, Boots = Ashen, Hair = Palette.Ink, Hat = Hats.Bone, RightHand = Arms.BoneClub, Blow = PeopleMotions.Smash,
        },
        new("RaiderBow", Soot, Hide)
        {
            Skin = Ashen, Hair = Palette.Ink, Hat = Hats.Band(Palette.Bone), Wears = Clothes.Quiver, LeftHand = Arms.CrookedBow, Blow = PeopleMotions.Shoot,
        },
        new("RaiderAxe", Soot, Hide)
        {
            Skin = Ashen, Hair = Palette.RedDark, Hat = Hats.Crest(Palette.RedDark), Wears = Clothes.Fur + Clothes.Paint, RightHand = Arms.WarAxe,
            Blow = PeopleMotions.Smash,
        },
        new("RaiderShield", Soot, Hide)
        {
            Size = (1.1f, 1.05f), Skin = Ashen, Hair = Palette.Ink, Hat = Hats.Pot(Palette.Iron), RightHand = Arms.BoneClub, Shield = Arms.Door,
        },
        new("RaiderBrute", Ashen, Hide)
        {
            Size = (1.65f, 1.55f), Skin = Ashen, Boots = Ashen, Hair = Palette.Ink, Hat = Hats.Ponytail, Wears = Clothes.Fur + Clothes.Paint,
            RightHand = Arms.Trunk, Blow = PeopleMotions.Smash,
        },
        new("RaiderChief", Wine, Soot)
        {
            Size = (1.55f, 1.5f), Skin = Ashen, Hair = Palette.Ink, Hat = Hats.Horned,
            Wears = Clothes.Fur + Clothes.Cloak(Palette.RedDark) + Clothes.Beard(Palette.Ink),
            RightHand = Arms.WarAxe, Shield = Arms.BoneShield, Blow = PeopleMotions.Smash,
        },
        new("TowerGuard", Soot, Soot) { Skin = Ashen, Hat = Hats.Hood(Wine), Wears = Clothes.Quiver, LeftHand = Arms.CrookedBow, Blow = PeopleMotions.Shoot },
    }.ToDictionary(static look => look.Name);

    /// <summary>
    /// The dictionary's own values, not a copy. Going through them builds no solids, as a look
    /// makes these when its figure or portrait first needs them. Dictionary promises no order, so a
    /// caller that shows the looks in a fixed order has to sort them, for example by Name.
    /// </summary>
    public static IReadOnlyCollection<PersonLook> All => ById.Values;

    /// <summary>
    /// Returns the one shared look of that id, so that its cached solids and portrait serve all
    /// callers. Ids must match exactly, case included: "WorkerWood" is found, while "workerwood"
    /// throws KeyNotFoundException and null throws ArgumentNullException. There is no look to fall
    /// back on.
    /// </summary>
    public static PersonLook Of(string id) => ById[id];

    /// <summary>
    /// Builds a new tree of objects at each call, but reuses the look's solids after the first. The
    /// root's components are an animator and a shadow; an agent, a behaviour graph or a
    /// CharacterView is for the caller to add, as Townspeople does. Callers attach things by the
    /// names of joints, such as "Hand" for tools and "Back" for loads. An unknown id throws in Of,
    /// before any object is made.
    /// </summary>
    public static SceneObject Make(string id) => Of(id).Make();
}
