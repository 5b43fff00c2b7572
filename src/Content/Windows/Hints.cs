using Keepshore.Content.Levels.Islands;
using Keepshore.Content.Models.People;
using Keepshore.Content.People;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Windows;

/// <summary>The look of the guides for the player: short hints, a pointing hand, the keys to walk with, and arrows to targets.</summary>
public static class Hints
{
    /// <summary>Width of the plates with text, in units of the canvas.</summary>
    private const float PlateWidth = 760;

    private static readonly Template<EdgeArrow> Arrow = new(nameof(EdgeArrow), static () =>
    {
        var arrow = new SceneObject("Arrow", Rect.At(.5f, .5f, 92, 92), new Canvas(), new Group { StopsPresses = false }, new EdgeArrow());
        arrow.Add(new SceneObject("Symbol", Rect.Filling(), Icons.Of(SymbolBook.Arrow)));
        return arrow.Require<EdgeArrow>();
    });

    public static readonly Template<EdgeArrowsView> EdgeArrows = new(nameof(EdgeArrowsView),
        static () => new SceneObject("", Rect.Filling()).Add(new EdgeArrowsView(Arrow)));

    public static readonly Template<UiHintsView> Words = new(nameof(UiHintsView), MakeWords);

    public static readonly Template<UiAccentHandView> Hand = new(nameof(UiAccentHandView), MakeHand);

    public static readonly Template<UiJoystickTutorialView> Walking = new(nameof(UiJoystickTutorialView), MakeWalking);

    public static readonly Template<TargetIndicatorView> LargeArrow = new(nameof(TargetIndicatorView),
        static () => OverTarget(new TargetIndicatorView { Marker = Marker(120) }));

    public static readonly Template<TargetIndicatorUnlockView> SmallArrow = new(nameof(TargetIndicatorUnlockView),
        static () => OverTarget(new TargetIndicatorUnlockView { Marker = Marker(100) }));

    /// <summary>Tells how the hero fights.</summary>
    public static readonly Template<UiView> Fighting = new("Fighting", MakeFighting);

    /// <summary>Makes a ring round a button, and a hand that points at it.</summary>
    /// <param name="keepsHand">Whether the hand stays when the ring goes out.</param>
    public static UiTutorialBacklightIndicatorView Glow(bool keepsHand = false)
    {
        var (ring, hand) = (Rect.Filling(-14, -14, -14, -14),
            new SceneObject("Hand", new Rect { AnchorMin = default, AnchorMax = default, SizeDelta = new(96, 96), AnchoredPosition = new(-26, 8) },
                new HandOnButton()));
        // The hand points from the left, because these buttons stand at the right edge of the screen or of a window.
        hand.Transform.LocalScale = new Vector3(-1, 1, 1);
        hand.Add(PointingHand(Rect.Filling()));
        var glow = new SceneObject("Glow", Rect.Filling(), new Canvas(), new Group { StopsPresses = false }) { IsActive = false };
        var light = glow.Add(new SceneObject("Light", ring, new Canvas(), new Image(Looks.Glow), Pops.Breath(ring, .03f)));
        glow.Add(hand);
        return glow.Add(new UiTutorialBacklightIndicatorView { Glow = light, HandRectTransform = hand, IsHandAlwaysShow = keepsHand });
    }

    /// <summary>
    /// Makes the hints. Those with text are at the bottom of the screen, so that they don't cover what is in front of the hero. The one about a building is
    /// in the corner, since the pier is behind him.
    /// </summary>
    private static UiHintsView MakeWords()
    {
        var (tip, building) = (MakeTip(), MakeBuildingHint());
        var (icon, currency, amount) = (Icons.Of(null), Icons.Of(null), Texts.Light(84));
        var body = Rect.At(.5f, .5f, 420, 260);
        var item = new SceneObject("Item", Rect.Filling(), new Group { StopsPresses = false }, new Canvas());
        var place = item.Add(new SceneObject("Body", body));
        place.Add(new SceneObject("Icon", Rect.At(0, .5f, 230, 230), icon));
        place.Add(new SceneObject("Currency", Rect.At(0, 0, 96, 96, new(150, 10)), currency));
        place.Add(new SceneObject("Amount", Rect.At(1, .5f, 190, 120), amount.ToTheLeft()));
        var hints = new SceneObject("Hints", Rect.Filling(), new Group { StopsPresses = false }, new UiHintsView
        {
            hintSimpleNotificationView = tip,
            hintUpgradeBuildingView = building,
            hintPurchasedShopItemView = item.Add(new UiPurchasedShopItemView { Body = body, textCaption = amount, icon = icon, currencyIcon = currency }),
        });
        foreach (var hint in (SceneObject[])[tip.Object, building.Object, item])
            hints.Add(hint);
        return hints.Require<UiHintsView>();
    }

    private static UiHintView MakeTip()
    {
        var (text, body) = (Texts.Pale(), Rect.At(.5f, 0, PlateWidth, 112, new(0, 70)));
        var plate = AddPlate("Notice", body);
        plate.Add(new SceneObject("Text", Rect.Filling(40, 12, 40, 16), text));
        return plate.Parent!.Add(new UiHintView { Body = body, textCaption = text });
    }

    private static UiUnlockBuildingView MakeBuildingHint()
    {
        const float Left = 90, Right = 30, NameHeight = 42, Top = 8;
        // A higher plate would cover the buttons of the windows in which buildings are upgraded.
        var (name, text, body) = (Texts.Pale(34), Texts.Pale(28), Rect.At(0, 0, PlateWidth, 124, new(70, 14)));
        name.Tint = Looks.GoldOnDark;
        var plate = AddPlate("Building", body);
        plate.Add(new SceneObject("Name", Rect.Band(1, NameHeight, Left, Right, -Top), name.ToTheLeft()));
        plate.Add(new SceneObject("Text", Rect.Filling(Left, Top + NameHeight, Right, 12), text.ToTheLeft()));
        plate.Add(new SceneObject("Hammer", Rect.At(0, .5f, 116, 116, new(-40, 4)), new Image(Looks.Green.Face) { StopsPresses = false }))
            .Add(new SceneObject("Symbol", Rect.Filling(20, 18, 20, 24), Icons.Of(SymbolBook.Hammer)));
        return plate.Parent!.Add(new UiUnlockBuildingView { Body = body, textBuildingName = name, textCaption = text });
    }

    /// <summary>Makes a dark plate below an object of this name.</summary>
    private static SceneObject AddPlate(string name, Rect body)
        => new SceneObject(name, Rect.Filling(), new Group { StopsPresses = false }, new Canvas())
            .Add(new SceneObject("Body", body, new Image(Looks.Tip), new Footnote(body)));

    private static UiAccentHandView MakeHand()
    {
        var (target, handRect) = (Rect.At(.5f, .5f, 100, 100), Rect.At(.5f, .5f, 150, 150, new(54, -74)));
        // By keys, the player chooses the button below it, which stays when the hand disappears.
        var press = new Button { GreysOut = false, TakesFocus = false };
        var root = new SceneObject("Hand", Rect.Filling(), new Canvas());
        var hand = PointingHand(handRect);
        root.Add(new SceneObject("Target", target, press, new Image { Tint = Colour.White.WithAlpha(0) })).Add(hand);
        return root.Add(new UiAccentHandView { targetRectTransform = target, hand = hand, buttonClose = press });
    }

    /// <summary>Makes a hand that breathes. A canvas of its own moves without being painted again.</summary>
    private static SceneObject PointingHand(Rect rect) => new("Symbol", rect, new Canvas(), Icons.Of(SymbolBook.Hand), Pops.Breath(rect, .12f));

    private static UiJoystickTutorialView MakeWalking()
    {
        var body = Rect.At(.5f, 0, PlateWidth, 224, new(0, 60));
        var root = new SceneObject("Walking", Rect.Filling(), new Group { StopsPresses = false }, new Canvas());
        var plate = root.Add(new SceneObject("Body", body, new Image(Looks.Tip), new Footnote(body)));
        var text = Texts.Pale().ToTheLeft().Says("hint_walk");
        plate.Add(new SceneObject("Text", Rect.Filling(290, 20, 34, 26), text));
        var place = Rect.At(0, 0, 228, 150, new(30, 36));
        // Shows arrow keys, which are the same on every keyboard; letters are not.
        var keys = plate.Add(new SceneObject("Keys", place));
        foreach (var (turn, x, y) in ((float, float, float)[])[(0, 1, 1), (90, 0, 0), (180, 1, 0), (270, 2, 0)])
        {
            var arrow = new SceneObject("Arrow", Rect.Filling(10, 8, 10, 12), Icons.Of(SymbolBook.ArrowKey));
            arrow.Transform.LocalAngles = new Vector3(0, 0, turn);
            keys.Add(new SceneObject("Key", Rect.At(0, 0, 72, 72, new Vector2(x, y) * 78), new Image(Looks.Card))).Add(arrow);
        }
        var stick = plate.Add(new SceneObject("Stick", Rect.At(0, 0, 150, 150, new(69, 36)), Icons.Of(SymbolBook.Stick)) { IsActive = false });
        return root.Add(new UiJoystickTutorialView { Body = body, text = text, keys = keys, stick = stick });
    }

    private static UiView MakeFighting()
    {
        const float PictureSize = 132;
        var body = Rect.At(.5f, 0, 1040, 184, new(0, 60));
        var root = new SceneObject("Fighting", Rect.Filling(), new Group { StopsPresses = false }, new Canvas());
        var plate = root.Add(new SceneObject("Body", body, new Image(Looks.Tip), new Footnote(body)));
        Picture[] pictures = [PeopleLooks.Of(Heroes.Skins[0]).Portrait, SymbolBook.Swords, PeopleLooks.Of(IslandPlan.Raiders['c']).Portrait];
        foreach (var (i, picture) in pictures.Index())
            plate.Add(new SceneObject("Picture", Rect.At(0, .5f, PictureSize, PictureSize, new(24 + i * PictureSize, 4)), Icons.Of(picture)));
        plate.Add(new SceneObject("Text", Rect.Filling(48 + 3 * PictureSize, 16, 34, 22), Texts.Pale().ToTheLeft().Says("hint_strike")));
        return root.Add(new UiView());
    }

    private static SceneObject Marker(float size)
    {
        var sign = WorldSigns.Upright("Marker", size, size, 0);
        // It would vanish in the crown of a tree.
        sign.Require<Canvas>().IsInFront = true;
        // The symbol points up, so it is turned round.
        var down = new SceneObject("Symbol", Rect.Filling(), Icons.Of(SymbolBook.Arrow));
        down.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI);
        sign.Add(down);
        return sign;
    }

    private static T OverTarget<T>(T indicator) where T : TargetIndicatorBase
    {
        const float Height = 2.8f;
        new SceneObject("Indicator", indicator).At(0, Height, 0).Add(indicator.Marker);
        return indicator;
    }
}
