/*
 * Builds the two scene trees that stand in for adverts and returns the UiAdvertCard on the root of
 * each. The postcard takes its frame from WindowFrame.Small and fills it with a painted scene, a
 * text and a time bar, while the note makes its own root and canvas. Both go through Hidden last,
 * so a caller gets an inactive card and has to activate its object to show it.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Content.Windows;

/// <summary>The cards that replace adverts: a postcard for a rewarded advert, a small note for the others.</summary>
public static class AdvertLooks
{
    private static readonly RoundedBox Sky = new() { Top = LoadingArt.Sky, Bottom = 0xFFF3D0, Rounding = 26, Shine = 0 };
    private static readonly RoundedBox Sea = new() { Top = LoadingArt.Shallow, Bottom = LoadingArt.Deep, Rounding = 26, Shine = 0 };

    public static UiAdvertCard MakePostcard()
    {
        var frame = WindowFrame.Small(760, 600);
        // The picture leaves 170 units free at the bottom of the content. The text takes 58 to 150
        // of them and the time bar 4 to 38, so these numbers have to change together.
        var picture = frame.Content.Add(new SceneObject("Picture", Rect.Filling(0, 0, 0, 170), new Image(Sky)));
        picture.Add(new SceneObject("Sun", Rect.At(.2f, 1, 96, 96, new(0, -30)), new Image(Looks.Knob) { Tint = 0xFFE27A }));
        picture.Add(new SceneObject("Cloud", Rect.At(.82f, 1, 170, 74, new(0, -36)), Icons.Of(LoadingArt.Cloud)));
        picture.Add(new SceneObject("Island", Rect.At(.42f, 0, 460, 215, new(0, 64)), Icons.Of(LoadingArt.Island)));
        picture.Add(new SceneObject("Sea", Rect.At(.5f, 0, 680, 104), new Image(Sea)));
        // The waves lie at heights 8 to 96, within the sea's 0 to 104, so they are added after it
        // to appear on top.
        picture.Add(new SceneObject("Waves", Rect.At(.4f, 0, 330, 88, new(0, 8)), Icons.Of(LoadingArt.Waves)));
        picture.Add(new SceneObject("Boat", Rect.At(.84f, 0, 124, 132, new(0, 50)), Icons.Of(LoadingArt.Boat)));
        frame.Content.Add(new SceneObject("Text", Rect.At(.5f, 0, 660, 92, new(0, 58)), Texts.Dark().Says("advert_card")));
        var progress = Bars.Make("Time", Rect.At(.5f, 0, 560, 34, new(0, 4)), Looks.LightTrack, Looks.GreenFill);
        frame.Content.Add(progress.Object);
        frame.Root.Name = "Postcard";
        frame.Root.Add(new LocalizationHelper());
        return Hidden(frame.Root.Add(new UiAdvertCard { Body = frame.Body, progress = progress }));
    }

    /// <summary>
    /// Makes the note, which lets presses through. It lies below the goal, since hints and the panels of marks appear at the bottom of the screen.
    /// </summary>
    public static UiAdvertCard MakeNote()
    {
        var body = Rect.At(0, 1, 500, 104, new(36, -344));
        var root = new SceneObject("Note", Rect.Filling(), new Group { StopsPresses = false }, new Canvas());
        var note = root.Add(new SceneObject("Body", body, new Image(Looks.Tip)));
        note.Add(new SceneObject("Boat", Rect.At(0, .5f, 80, 85, new(24, 4)), Icons.Of(LoadingArt.Boat)));
        note.Add(new SceneObject("Text", Rect.Filling(128, 10, 24, 12), Texts.Pale(Texts.Small).ToTheLeft().Says("advert_note")));
        root.Add(new LocalizationHelper());
        // Sets no progress, unlike the postcard, so code that handles both cards can't count on a
        // bar.
        return Hidden(root.Add(new UiAdvertCard { Body = body }));
    }

    private static UiAdvertCard Hidden(UiAdvertCard card)
    {
        card.Object.IsActive = false;
        return card;
    }
}
