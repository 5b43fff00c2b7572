/*
 * Builds the objects of a panel for a goal in progress and for its reward, and hands them to a
 * UiMissionsView. Make creates the root and its Body, then hangs the goal button from MakeActive,
 * the reward plate from MakeDone, the timer, the badges and the line of costs on Body as siblings.
 * The choice of which part shows is not made here; the view receives references to them. Clips
 * find their targets by object name, so a renamed object must be renamed in its clip too.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Windows;

/// <summary>The look of the panel with the current goal or its reward, below the player's level.</summary>
public static class MissionPanel
{
    /// <summary>
    /// The icon starts 18 from the left and is 92 wide, so it ends at 110; text at 126 leaves a gap
    /// of 16.
    /// </summary>
    private const float Width = 500, Height = 124, IconSize = 92, TextLeft = IconSize + 34, LineHeight = 46;

    /// <summary>
    /// Names the object that Make creates and that the clips fade and swell. Both sides use this
    /// constant, so they can't drift apart.
    /// </summary>
    private const string Body = "Body";

    /// <summary>
    /// Static fields are set in the order they are written, so Beckon and Cost are still null at
    /// this point. Make reads both, and so must not run before the class is fully initialised; here
    /// it is only passed on as a delegate.
    /// </summary>
    public static readonly Template<UiMissionsView> Template = new(nameof(UiMissionsView), Make);

    /// <summary>A tick takes the place of an amount that was paid, and then both fade.</summary>
    private static readonly KeyedClip Paid = new("done", new OvroAnimationClip(.9f,
        OvroNodes.Switch("Amount", isActive: false), OvroNodes.Switch("Tick", isActive: true), OvroNodes.During(.7f, 1, OvroNodes.Fade("", 1, 0))));

    /// <summary>A reward that waits swells a little from time to time.</summary>
    private static readonly KeyedClip Beckon = new("beckon",
        new OvroAnimationClip(.6f, OvroNodes.Swell(Body, static share => 1 + .03f * MathF.Sin(share * MathF.PI))) { Delay = 3, Loop = true });

    /// <summary>
    /// One price in the line of costs. The names "Amount" and "Tick" are the ones that Paid
    /// switches, and the animator sits on their parent, so a new name or another level of nesting
    /// would break that clip.
    /// </summary>
    private static readonly Template<UiMissionResourceItem> Cost = new(nameof(UiMissionResourceItem), static () =>
    {
        var (icon, amount) = (Icons.Of(null), Texts.Light(Texts.Small));
        var plate = new SceneObject("Item", Rect.Sized(124, LineHeight), new Image(Looks.Pill), new Group());
        plate.Add(new SceneObject("Amount", Rect.Filling(46, 2, 10, 4), amount));
        plate.Add(new SceneObject("Icon", Rect.At(0, .5f, 58, 58, new(-10, 2)), icon));
        // Starts hidden, because Paid is what switches it on, at the moment it switches the amount
        // off.
        plate.Add(Pop("Tick", Rect.At(.5f, .5f, 40, 40, new(20, 0)), Looks.GreenBadge, SymbolBook.Tick)).IsActive = false;
        return plate.Add(new UiMissionResourceItem
        {
            icon = icon, textAmount = amount, Source = Buttons.Source(plate), animator = plate.Add(new OvroAnimator(Paid)),
        });
    });

    private static UiMissionsView Make()
    {
        // The root holds the position, the canvas and the animator, while Body below it takes the
        // fading and swelling. The clips therefore never disturb the root's own place.
        var panel = new SceneObject("Mission", Rect.At(0, 1, Width, Height, new(36, -142)), new Canvas { TabOrder = (int)TabStops.Goal });
        var body = panel.Add(new SceneObject(Body, Rect.Filling(), new Group()));
        // Made here and not in MakeActive, because it hangs on Body beside the goal button and not
        // inside it. MakeActive only receives it, to add the collection that fills it.
        var costs = new SceneObject("Costs", Below(Width), new Canvas { TabOrder = (int)TabStops.Prices }, new Row { Spacing = 26, Align = new(0, .5f) });
        var active = MakeActive(costs);
        var done = MakeDone();
        var (fill, time) = (new Image(Looks.BlueFill) { Fill = Fill.FromLeft, StopsPresses = false }, Texts.Light(Texts.Small));
        var wait = new SceneObject("Wait", Below(220), new Image(Looks.DarkTrack) { StopsPresses = false });
        wait.Add(new SceneObject("Fill", Rect.Filling(5, 5, 5, 5), fill));
        wait.Add(new SceneObject("Time", Rect.Filling(44, 2, 10, 4), time));
        wait.Add(new SceneObject("Clock", Rect.At(0, .5f, 60, 60, new(-18, 0)), Icons.Of(SymbolBook.Clock)));
        // Shares its centre with the icon of the goal: 18 + 92 / 2 and 22 + 84 / 2 are both 64.
        // Move one and the other must follow.
        var tick = Pop("Done", Rect.At(0, .5f, 84, 84, new(22, 2)), Looks.GreenBadge, SymbolBook.Tick);
        // A corner of the icon, which still shows what the reward is.
        var star = Pop("Taken", Rect.At(0, .5f, 52, 52, new(72, 30)), null, SymbolBook.New);
        var hand = new SceneObject("Hand", Rect.At(1, 0, 110, 110, new(40, -62)), Icons.Of(SymbolBook.Hand));
        // Only testers see the button that finishes the goal, and the goal's name.
        var (finish, name) = (Buttons.Round("Finish", Rect.At(1, .5f, 84, 84, new(100, 0)), Looks.Red, SymbolBook.Tick, 10), Texts.Light(24));
        // The parts made above get their parent only here, so a new part that is missing from this
        // array never reaches the panel.
        foreach (var part in (SceneObject[])[active.Object, costs, done.Object, wait, tick, star, hand, finish.Object])
            body.Add(part);
        // Lies right under the line of costs: that line's lower edge is at -46 - 16 = -62, and
        // this text spans -96 to -62.
        body.Add(new SceneObject("Name", Rect.At(0, 0, 700, 34, new(0, -96)), name.ToTheLeft()));
        // Each size function ends at 1, so Body rests at its normal size. In "reward" the swelling
        // is over after half of .9 seconds, while the fade takes the whole time, and Beckon
        // follows by its key. In "done" the share is tripled and capped: the size peaks at 1.07
        // after a sixth of .8 seconds, is back at 1 after a third, and then holds still.
        var animator = panel.Add(new OvroAnimator(
            Clip("arrive", .55f, static share => .6f + .4f * Eases.OutBack(share), 0),
            Clip("new", .4f, static share => .8f + .2f * Eases.OutBack(share), .3f),
            Clip("reward", .9f, static share => .8f + .2f * Eases.OutBack(Math.Min(1, share * 2)), .3f) with { PlayOnComplete = Beckon.Key },
            Beckon,
            // Pulses once when a goal has ended, and when its reward was taken.
            Clip("done", .8f, static share => 1 + .07f * MathF.Sin(Math.Min(1, share * 3) * MathF.PI), 1)));
        return panel.Add(new UiMissionsView
        {
            uiMissionActiveView = active,
            uiMissionDoneView = done,
            uiTimerMissionView = wait.Add(new UiTimerView { textTimer = time, imageSliderProgress = fill }),
            animator = animator,
            fxDoneRoot = tick,
            fxRewardRoot = star,
            hintRoot = hand,
            completeMissionDebugBtn = finish,
            missionNameText = name,
        });
    }

    /// <summary>Returns a place on the line below the panel.</summary>
    private static Rect Below(float width) => Rect.At(0, 0, width, LineHeight, new(26, -LineHeight - 16));

    /// <summary>
    /// Makes the button for the current goal and returns the view on it; the caller attaches the
    /// button through the view's Object. It also adds the resources view to the costs it was given,
    /// which the caller must attach itself.
    /// </summary>
    private static UiMissionActiveView MakeActive(SceneObject costs)
    {
        var (icon, caption, step, progress) = (Icons.Of(null), Texts.Dark(34).ToTheLeft(), Texts.Soft(26).ToTheLeft(), Texts.Light(25));
        // The step and the caption have one line each in the column, so a second line of text
        // would run into the bar.
        caption.Wraps = step.Wraps = false;
        var bar = Bars.Make("Bar", Rect.Sized(0, 32), Looks.LightTrack, Looks.GreenFill, progress);
        var (press, face) = Buttons.Make("Goal", Rect.Filling(), Looks.Note, greysOut: false);
        press.IsCalling = true;
        face.Add(new SceneObject("Icon", Rect.At(0, .5f, IconSize, IconSize, new(18, 2)), icon));
        var lines = face.Add(new SceneObject("Lines", Rect.Filling(TextLeft, 8, 30, 15), new Column { Spacing = 2, StretchesItems = true }));
        // Says where a step leads, and so why no reward follows it.
        lines.Add(new SceneObject("Step", Rect.Sized(0, 27), step));
        // Has no height of its own and takes what the step, the bar and the spacing leave over.
        lines.Add(new SceneObject("Caption", new Rect { SizeDelta = default, Share = 1 }, caption));
        lines.Add(bar.Object);
        return press.Object.Add(new UiMissionActiveView
        {
            rootIsMock = step.Object,
            textIsMock = step,
            icon = icon,
            textCaption = caption,
            slider = bar,
            textProgress = progress,
            buttonFlyToTarget = press,
            uiMissionResourcesView = costs.Add(new UiMissionResourcesView
            {
                collectionCurrencyView = costs.Add(new UiCollection<UiMissionResourceItem>(costs, Cost)),
                colorEnough = Colour.White,
                colorNotEnough = Looks.MissingOnDark,
            }),
        });
    }

    /// <summary>
    /// Makes the plate for a finished goal. The icon has the same place and size as in MakeActive,
    /// so it doesn't jump when one part replaces the other.
    /// </summary>
    private static UiMissionDoneView MakeDone()
    {
        var (icon, amount) = (Icons.Of(null), Texts.Light(50, Looks.Gold.Outline).ToTheLeft());
        var plate = new SceneObject("Reward", Rect.Filling(), new Image(Looks.GoldNote));
        plate.Add(new SceneObject("Icon", Rect.At(0, .5f, IconSize, IconSize, new(18, 2)), icon));
        plate.Add(new SceneObject("Amount", Rect.At(0, .5f, 136, 70, new(TextLeft - 8, 4)), amount));
        // On a panel 500 wide the button spans 286 to 482. The amount ends at 118 + 136 = 254,
        // which leaves 32 between them.
        var take = Buttons.Wide("Take", Rect.At(1, .5f, 196, 88, new(-18, 4)), Looks.Green, Texts.Light(Texts.Small).Says("general_collect"));
        take.IsCalling = true;
        plate.Add(take.Object);
        return plate.Add(new UiMissionDoneView
        {
            uiCurrencyView = plate.Add(new UiCurrencyViewBase { icon = icon, textAmount = amount }), buttonGetReward = take,
        });
    }

    /// <summary>
    /// Makes a badge from a symbol, inset by 6, on an optional ground; with a null ground the
    /// symbol stands alone. The same rect goes to the object and to its effect on showing, so both
    /// work on one place.
    /// </summary>
    private static SceneObject Pop(string name, Rect rect, RoundedBox? ground, Picture symbol)
    {
        var pop = new SceneObject(name, rect, Pops.OnShow(rect));
        if (ground is not null)
            pop.Add(new Image(ground) { StopsPresses = false });
        pop.Add(new SceneObject("Symbol", Rect.Filling(6, 6, 6, 6), Icons.Of(symbol)));
        return pop;
    }

    /// <summary>
    /// Makes a clip that fades Body from startAlpha to opaque while size scales it. The size
    /// function gets the share of time from 0 to 1 and should return 1 at the end. Completion on
    /// kill matters because a clip cut off halfway would otherwise leave Body faint or too small.
    /// </summary>
    private static KeyedClip Clip(string key, float seconds, Func<float, float> size, float startAlpha)
        => new(key, new OvroAnimationClip(seconds, OvroNodes.Fade(Body, startAlpha, 1), OvroNodes.Swell(Body, size)) { CompleteOnKill = true });
}
