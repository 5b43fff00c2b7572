using Keepshore.Content.Graphs;
using Keepshore.Content.Models;
using Keepshore.Content.Models.People;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Content.People;

/// <summary>The hero's skins. A new player wears the first.</summary>
public static class Heroes
{
    public static readonly IReadOnlyList<string> Skins = ["Keeper", "Miller", "Fisher", "Mason", "Ranger", "Storm", "Wanderer"];

    /// <summary>In metres. The ring round his shadow is as wide as his shoulders.</summary>
    private const float ShadowRadius = .42f;

    private static readonly Solid Crown = MakeCrown();

    /// <summary>Weapons and tools that the hero can hold. He fights with the first.</summary>
    public static readonly IReadOnlyList<string> ToolIds = ["Sword", "Axe", "Pickaxe", "FishingRod", "Scissors"];

    public static void AddTo(AssetStore assets)
    {
        var kind = assets.Require<CharacterData>(CharacterData.Folder + "/Keeper");
        WeaponData[] tools = [.. ToolIds.Select(id => assets.Require<WeaponData>($"{WeaponData.Folder}/{id}"))];
        foreach (string name in Skins)
            assets.Add($"{CharacterTemplates.Folder}/{name}", new Template<CharacterView>(name, () => Make(name, kind, tools)));
    }

    /// <summary>Makes the object that shows where the hero starts in a level. The hero in the player's skin replaces it.</summary>
    public static SceneObject MakeStart() => new("Hero", new CharacterView()) { Tag = Tags.Hero };

    private static CharacterView Make(string name, CharacterData kind, WeaponData[] tools)
    {
        var hero = PeopleLooks.Make(name);
        hero.Tag = Tags.Hero;
        hero.Layer = CharactersHelper.LayerPlayer;
        hero.Add(new Agent { Priority = 0, Areas = GroundAreas.Walkable });
        hero.Add(PersonLook.MakeBody());
        hero.Add(new GraphOwner(static board => HeroGraph.Make(new CharacterBlackboard(board))));
        // Keep the hero visible behind trees, and behind buildings together with the mark on which he stands and the load on his back.
        hero.Add(new Silhouette(0x1C4460, 0x2C6078));
        hero.Add(new SceneObject("Opening", new Opening(2.9f, height: 1.6f)).At(0, 1.6f, 0));
        var foreground = new Foreground();
        hero.Add(foreground);
        var shadow = hero.Require<BlobShadow>();
        shadow.Radius = ShadowRadius;
        shadow.Ring = Palette.Cream.WithAlpha(.8f);
        shadow.Edge = new Colour(0x1C, 0x3A, 0x6E, 0xB0);
        hero.Add(MakeMark(new LeaderCrown(foreground, shadow)));
        var reach = new BlobShadow(0) { Strength = 0, Line = Palette.Cream.WithAlpha(.8f) };
        hero.Add(new SceneObject("Reach", reach, new ReachRing(reach)));
        var hand = hero.FindNamed("Hand")!;
        hero.Add(new SceneObject("Effects", new VfxContainerView()));
        hero.Add(new CcWeaponSelector([.. tools.Select(tool => new WeaponSelectorData(tool, hand))]));
        return hero.Add(new CharacterView(kind)
        {
            StackRoot = hero.FindNamed("Back"),
            IndicatorSpawnPoint = hero.Add(new SceneObject("Gains").At(0, 2.2f, 0)),
            IndicatorRandomOffsetRadius = .4f,
            LoadSign = MakeLoadSign(hero),
            BuffRoot = hero,
            FeedbackAttack = new Feedback { Shake = .03f, Seconds = .12f },
            FeedbackDamage = new Feedback { Shake = .12f, Seconds = .2f },
            FeedbackDeath = new Feedback { Shake = .35f, Seconds = .5f },
        });
    }

    /// <summary>Makes the crown that marks him among his soldiers.</summary>
    private static SceneObject MakeMark(LeaderCrown mark)
    {
        var crown = new SceneObject("Crown", new Model(Crown) { Glow = new Vector3(.2f) }, mark).At(0, 2.9f, 0);
        crown.Transform.LocalScale = new Vector3(1.3f);
        return crown;
    }

    /// <summary>Makes the sign for a full back. It floats above the hero's head and above the highest load.</summary>
    private static LoadSign MakeLoadSign(SceneObject hero)
    {
        var sign = hero.Add(WorldSigns.Upright("Load", 220, 150, lift: 2.7f));
        var full = new Group { Alpha = 0 };
        sign.Add(new SceneObject("Full", Rect.Band(1, 80), full))
            .Add(new SceneObject("Word", Rect.Filling(), Texts.Light(64, Palette.Red).Says("general_max")));
        sign.Add(new LocalizationHelper());
        return sign.Add(new LoadSign(full));
    }

    private static Solid MakeCrown()
    {
        const int Points = 6;
        var crown = new SolidBuilder().At(0, 0, 0).Cone(.25f, .3f, .17f, Points * 2, Palette.Gold, Palette.GoldDark);
        for (int i = 0; i < Points; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Points);
            crown.At(sin * .27f, .13f, cos * .27f).Cone(.085f, .01f, .24f, 4, Palette.Gold);
        }
        return crown.Build("Crown");
    }
}
