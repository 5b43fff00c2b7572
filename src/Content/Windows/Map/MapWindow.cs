/*
 * Builds the scrolling map and the template for an island on it. Template makes the scroll area,
 * the column for the lands and the shield over them, and passes Island with the fallback pictures
 * to UiMap2DView. Island makes the castle before the badges, because MakeBadge hangs each badge on
 * the castle's object. The clips refer to the objects they move by the names in Face and Lock, and
 * MakeCastle has to give its objects the same names.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Windows.Map;

/// <summary>The look of the map and its islands.</summary>
public static class MapWindow
{
    /// <summary>
    /// CastleLift raises the castle above the middle of the island. MakeBadge subtracts the same
    /// value, so a change here keeps the badges in line with the island.
    /// </summary>
    private const float IslandSize = 340, CastleSize = 178, CastleLift = 44;

    /// <summary>Names of the objects that the clips move.</summary>
    private const string Face = "Face", Lock = "Lock";

    /// <summary>
    /// Two half ellipses around (120, 70) with radii 104 and 56. They span 16 to 224 and 14 to 126,
    /// which leaves room in the 240 by 140 symbol for the outer half of the line, 5.5 wide.
    /// </summary>
    private const string Oval = "M16 70a104 56 0 1 0 208 0a104 56 0 1 0 -208 0Z";

    /// <summary>Highlights the next island to attack.</summary>
    private static readonly Symbol Halo = new("halo", 240, 140, SymbolShapes.Fill(Oval, Colour.White.WithAlpha(.3f)), SymbolShapes.Line(Oval, 0xFFC93C, 11));

    /// <summary>
    /// In Unlock the two tracks are timed to each other: the lock shakes, swells and is almost gone
    /// at .7, while the face rests until .6 and is widest at .75, so the castle seems to burst out
    /// of the lock. The face ends each clip at rest, but the lock stays tiny.
    /// </summary>
    private static readonly OvroAnimationClip
        Arrive = new(.5f, OvroNodes.Move(Track.Keyed(Face, (0, Pose.Scaled(.01f)), (.6f, Pose.Stretched(1.15f)), (1, Pose.Rest)))),
        Done = new(.8f, OvroNodes.Move(Track.Keyed(Face, (0, Pose.Rest), (.2f, Pose.Stretched(.8f)), (.5f, Pose.Stretched(1.2f)),
            (.75f, Pose.Stretched(.94f)), (1, Pose.Rest)))),
        Unlock = new(1.1f,
            OvroNodes.Move(Track.Keyed(Lock, (0, Pose.Rest), (.12f, Pose.Turned(0, 0, 16)), (.26f, Pose.Turned(0, 0, -16)),
                (.4f, Pose.Turned(0, 0, 12)), (.55f, Pose.Scaled(1.4f)), (.7f, Pose.Scaled(.001f)))),
            OvroNodes.Move(Track.Keyed(Face, (0, Pose.Rest), (.6f, Pose.Rest), (.75f, Pose.Stretched(1.2f)), (.88f, Pose.Stretched(.93f)), (1, Pose.Rest))));

    private static readonly Template<UiMapCastleView> Island = new(nameof(UiMapCastleView), static () =>
    {
        // Empty, because one template serves different islands; the view gets the image to fill
        // it.
        var ground = Icons.Of(null);
        var island = new SceneObject("Island", Rect.Sized(IslandSize, IslandSize));
        island.Add(new SceneObject("Ground", Rect.Filling(), ground));
        var castle = MakeCastle();
        island.Add(castle.Object);
        var stars = StarRows.Make(Rect.At(.5f, 0, 220, 60, new(0, 6)), 62);
        island.Add(stars.Object);
        // Both badges hang at the same place and start inactive. This one is larger, 134 against
        // 112, and also carries the warning.
        var hard = MakeBadge(castle, Looks.Rarities[2], 134);
        // The place of the stars is free until the island is won.
        var warning = Texts.Pale(Texts.Small);
        // Hangs on the badge's root rather than on the badge, so it shows and hides with that root
        // but doesn't take part in the breathing.
        hard.Object.Add(new SceneObject("Warning", Rect.At(.5f, 0, IslandSize, 88, new(0, -12)), new Image(Looks.Tip) { StopsPresses = false }))
            .Add(new SceneObject("Text", Rect.Filling(14, 6, 14, 10), warning));
        return island.Add(new UiMapCastleView
        {
            imageGround = ground, castleVisual = castle, uiStarsView = stars, uiMapAttackView = MakeBadge(castle, Looks.RedBadge, 112),
            uiMapAttackHardView = hard, textHard = warning,
        });
    });

    public static readonly Template<UiMap2DView> Template = new(nameof(UiMap2DView), static () =>
    {
        // The scroll and the Lands object share this one Rect. The view reads lands.Object, so it
        // has to be made after the Lands object.
        var lands = Rect.Band(1, height: null);
        var scroll = new Scroll(lands);
        // The shallow colour fills the window behind the lands. Since the next object covers only
        // the upper half, a drag beyond the lower end shows shallow water.
        var root = new SceneObject("Map", Rect.Filling(), new Canvas(), new Image { Tint = MapArt.Shallow }, scroll);
        // Covers the upper half behind the lands: when the player drags the map beyond its upper end, the deep water goes on.
        root.Add(new SceneObject("Beyond", new Rect { AnchorMin = new(0, .5f), AnchorMax = Vector2.One, SizeDelta = default },
            new Image { Tint = MapArt.Deep, StopsPresses = false }));
        root.Add(new SceneObject("Lands", lands, new Column { StretchesItems = true }, new Canvas()));
        // Comes after the lands, so that while it is active its clear image lies over them and
        // catches the presses. Unlike the decorations, it doesn't turn StopsPresses off.
        var shield = root.Add(new SceneObject("Shield", Rect.Filling(), new Image { Tint = Colour.Clear }) { IsActive = false });
        return root.Add(new UiMap2DView
        {
            uiMapCastleViewPrefab = Island, rootBackgrounds = lands.Object, scrollRect = scroll, shield = shield,
            defaultConnector = MapArt.Route, defaultCastleVisual = MapArt.DefaultKeep, defaultCastleBgVisual = MapArt.DefaultGround,
        });
    });

    private static UiCastleVisual MakeCastle()
    {
        var (button, picture) = (new Button { GreysOut = false }, Icons.Of(null));
        // The face groups the picture and the flag, so that the press effect and the clips move
        // them together. The halo measures about 249 by 146, nearly the proportions of its 240 by
        // 140 symbol, so the oval is hardly distorted.
        var (face, halo) = (new SceneObject(Face, Rect.Filling()), Rect.At(.5f, 0, CastleSize * 1.4f, CastleSize * .82f, new(0, -22)));
        var castle = new SceneObject("Castle", Rect.At(.5f, .5f, CastleSize, CastleSize, new(0, CastleLift)), button, new Image { Tint = Colour.Clear },
            new PressEffect(face));
        // Added before the face, so that the halo lies behind the castle.
        var select = castle.Add(new SceneObject("Select", halo, new Canvas(), new Image(Halo) { StopsPresses = false }, Pops.Breath(halo, .07f)));
        castle.Add(face);
        face.Add(new SceneObject("Picture", Rect.Filling(), picture));
        var done = face.Add(new SceneObject("Flag", Rect.At(.5f, 1, 96, 96, new(22, 54)), Icons.Of(MapArt.Flag)));
        var hard = castle.Add(new SceneObject("Hard", Rect.At(1, 0, 64, 64, new(14, 0)), Icons.Of(SymbolBook.Swords)));
        // A child of the castle and not of the face, since the unlock clip moves the two on
        // separate tracks.
        var locked = castle.Add(new SceneObject(Lock, Rect.At(.5f, 0, 96, 96, new(0, -6)), Icons.Of(SymbolBook.Lock)));
        var animator = castle.Add(new OvroAnimator(new KeyedClip("arrive", Arrive), new KeyedClip("done", Done), new KeyedClip("unlock", Unlock)));
        // MakeBurst adds its stars to the castle here, after the other children, so they lie in
        // front.
        return castle.Add(new UiCastleVisual
        {
            buttonSelect = button, imageCastle = picture, rootSelect = select, rootLocked = locked, rootDone = done, rootFxDone = MakeBurst(castle),
            rootIsHard = hard, animator = animator,
        });
    }

    /// <summary>Makes stars that pop up all round the castle.</summary>
    private static SceneObject MakeBurst(SceneObject castle)
    {
        const int Count = 8;
        var burst = castle.Add(new SceneObject("Burst", Rect.Filling()) { IsActive = false });
        for (int i = 0; i < Count; i++)
        {
            // With the sine for x and the cosine for y, star 0 is at the top and the others follow
            // clockwise in steps of 45 degrees; star 2 is at the right, at (138, 0).
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Count);
            // Stars with an even index measure 46 and those with an odd one 62, so that the ring
            // looks less regular.
            var place = Rect.At(.5f, .5f, 46 + i % 2 * 16, 46 + i % 2 * 16, new(sin * 138, cos * 118));
            burst.Add(new SceneObject("Star", place, Icons.Of(SymbolBook.Star), Pops.OnShow(place)));
        }
        return burst;
    }

    /// <summary>Makes a badge above the island. It belongs to the castle's button, so that a press on it does the same.</summary>
    private static UiView MakeBadge(UiCastleVisual castle, RoundedBox look, float size)
    {
        var place = Rect.At(.5f, 1, size, size, new(0, 76));
        // The castle's centre is CastleLift above the island's, so moving down by as much makes
        // this square match the island's.
        var root = castle.Object.Add(new SceneObject("Attack", Rect.At(.5f, .5f, IslandSize, IslandSize, new(0, -CastleLift))) { IsActive = false });
        root.Add(new SceneObject("Badge", place, new Canvas(), new Image(look), Pops.Breath(place, .1f)))
            .Add(new SceneObject("Swords", Rect.Filling(6, 6, 6, 8), Icons.Of(SymbolBook.Swords)));
        // The view is on the inactive root, so that activating its object shows the badge and
        // whatever else was added to the root.
        return root.Add(new UiView());
    }
}
