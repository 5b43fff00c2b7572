using Keepshore.Content.Models;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Content.Windows;

/// <summary>The screens that cover the start of the game and each change of levels.</summary>
public static class LoadingViews
{
    private const int Columns = 8, Rows = 4;

    /// <summary>Time in which the clouds cover the screen, or uncover it, in seconds.</summary>
    private const float CloudTime = .9f;

    /// <summary>Time in which something appears or disappears at once, in seconds.</summary>
    private const float Jump = .01f;

    /// <summary>Height of the horizon, as a part of the screen's height.</summary>
    private const float Horizon = .3f;

    private static readonly Colour Outline = 0x2B5E8C;

    private static readonly RoundedBox Sun = new() { Top = Colour.White.WithAlpha(.5f), Bottom = Colour.White.WithAlpha(.1f), Rounding = 999, Shine = 0 };
    private static readonly RoundedBox Sky = new() { Top = LoadingArt.Sky, Bottom = 0xCDEFF2, Rounding = 0, Shine = 0 };
    private static readonly RoundedBox Water = new() { Top = LoadingArt.Shallow, Bottom = LoadingArt.Deep, Rounding = 0, Shine = 0 };
    private static readonly RoundedBox Puff = new() { Top = Colour.White, Bottom = 0xD3EBF7, Rounding = 999, Shine = 0 };

    private static readonly MotionSet CloudMotions = new(new MotionLayer("Clouds",
        new Motion(MakeClip("LoadingCloudsCloudsOn", isClosing: true)) { Trigger = UiLoadingClouds.Closes, Holds = true, Blend = 0 },
        new Motion(MakeClip("LoadingCloudsCloudsOff", isClosing: false)) { Trigger = UiLoadingClouds.Opens, Holds = true, Blend = 0 }));

    /// <summary>Makes the picture with the name of the game over the sea.</summary>
    /// <param name="hasHint">Whether to add a short text at the bottom, which needs a service to translate it.</param>
    public static SceneObject MakePicture(bool hasHint = true)
    {
        var picture = new SceneObject("Picture", Rect.Filling(), new Image(Sky));
        Put("Sun", .5f, .62f, 900, 900, new Image(Sun));
        Put("Cloud", .13f, .8f, 400, 175, Icons.Of(LoadingArt.Cloud));
        Put("Cloud", .9f, .7f, 320, 140, Icons.Of(LoadingArt.Cloud));
        Put("Cloud", .74f, .93f, 240, 105, Icons.Of(LoadingArt.Cloud));
        picture.Add(new SceneObject("Sea", new Rect { AnchorMin = Vector2.Zero, AnchorMax = new(1, Horizon), SizeDelta = Vector2.Zero }, new Image(Water)));
        Put("Waves", .2f, .14f, 700, 187, Icons.Of(LoadingArt.Waves));
        Put("Waves", .82f, .17f, 700, 187, Icons.Of(LoadingArt.Waves));
        Put("Island", .5f, Horizon + .125f, 1000, 467, Icons.Of(LoadingArt.Island));
        Put("Boat", .86f, Horizon + .02f, 170, 181, Icons.Of(LoadingArt.Boat));
        Put("Name", .5f, .84f, 1300, 240, new Label("Keepshore", 190) { Outline = Outline });
        if (!hasHint)
            return picture;
        picture.Add(new SceneObject("Hint", Rect.At(.5f, .07f, 900, 70), Texts.Light(Texts.Big, Outline).Says("loading_hint")));
        picture.Add(new LocalizationHelper());
        return picture;

        // Places the middle of each thing relative to the size of the screen, so that the picture suits every aspect ratio.
        void Put(string name, float x, float y, float width, float height, Graphic look)
            => picture.Add(new SceneObject(name, new Rect { AnchorMin = new(x, y), AnchorMax = new(x, y), SizeDelta = new(width, height) }, look));
    }

    public static UiLoadingView MakeView()
    {
        var support = Buttons.Wide("Support", Rect.At(1, 0, 250, 84, new(-36, 36)), Looks.Blue, Texts.Light().Says("loading_help"));
        var view = new UiLoadingView { buttonSupport = support };
        var screen = new SceneObject("UiLoadingView", Rect.Filling(), view, new LocalizationHelper()) { IsActive = false };
        screen.Add(MakePicture()).Add(support.Object);
        return view;
    }

    public static UiLoadingClouds MakeClouds()
    {
        var animator = new Animator(CloudMotions) { IsInRealTime = true };
        var indicator = new SceneObject("Indicator", Rect.At(.5f, .5f, 900, 90), new LocalizationHelper());
        var view = new UiLoadingClouds
        {
            cloudAnimator = animator, loadingIndicator = indicator, textOutward = MakeText("loading_sail"), textHomeward = MakeText("loading_home"),
        };
        var screen = new SceneObject("UiLoadingClouds", Rect.Filling(), view, animator) { IsActive = false };
        for (int i = 0; i < Columns * Rows; i++)
        {
            // Draws the rows from the top down, so that each covers the one behind it.
            var at = new Vector2(i % Columns / (Columns - 1f), 1 - i / Columns / (Rows - 1f));
            screen.Add(new SceneObject(PuffName(i), new Rect { AnchorMin = at, AnchorMax = at, SizeDelta = new(720, 620) }, new Image(Puff)));
        }
        screen.Add(indicator);
        return view;

        SceneObject MakeText(string key) => indicator.Add(new SceneObject("Text", Rect.Filling(), new Label("", 60) { Tint = Palette.BlueDark }.Says(key)));
    }

    private static string PuffName(int i) => $"Puff{i}";

    /// <summary>Makes the clip in which clouds grow, first at the left and right edges and last in the middle, or shrink in the reverse order.</summary>
    private static Clip MakeClip(string name, bool isClosing)
    {
        // The words appear after the clouds behind them, and are switched off before the clouds open.
        const float Words = CloudTime * .75f;
        return new Clip(name, CloudTime,
            [.. Enumerable.Range(0, Columns * Rows).Select(Grow),
                Track.Keyed("Indicator", (Words - Jump, Pose.Scaled(0)), (Words, Pose.Scaled(.7f)), (CloudTime, Pose.Rest))]);

        Track Grow(int i)
        {
            float inwards = 1 - MathF.Abs(i % Columns / (Columns - 1f) * 2 - 1);
            float start = (isClosing ? inwards : 1 - inwards) * CloudTime * .6f, end = start + CloudTime * .4f;
            // Small ovals in the middle of the picture wouldn't look like clouds.
            var (none, small, full) = (Pose.Scaled(0), Pose.Scaled(.5f), Pose.Scaled(1));
            return isClosing
                ? Track.Keyed(PuffName(i), (start, none), (start + Jump, small), (end, full))
                : Track.Keyed(PuffName(i), (start, full), (end - Jump, small), (end, none));
        }
    }
}
