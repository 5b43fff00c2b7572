/*
 * Defines templates for the plates that testers see outside the console: the frame rate, the state
 * of adverts and a stand for the banner. All of them are put together from MakePlate and the
 * console's own MakeLabel and Ground, and pass through Hidden, so a new overlay stays invisible
 * until it is activated.
 */
using Keepshore.Game.Debug;
using static Keepshore.Content.Windows.DebugWindow;

namespace Keepshore.Content.Windows;

/// <summary>
/// Information for testers over the running game: small dark plates below the purse, beside the debug console, and one where an advert banner would be.
/// </summary>
public static class DebugOverlays
{
    private const float Left = -20, Top = -210, Height = 40, Gap = 6, FrameRateWidth = 120;

    public static readonly Template<UiFrameRateView> FrameRate = new(nameof(UiFrameRateView), static () =>
    {
        var text = MakeLabel("FPS");
        return Hidden(MakePlate(RectAt(0, FrameRateWidth, 0), text)).Add(new UiFrameRateView { text = text });
    });

    public static readonly Template<UiDebugAdIndicationView> Adverts = new(nameof(UiDebugAdIndicationView), static () =>
    {
        var (place, inactivity) = (MakeLabel(), MakeLabel());
        // Only the common root is hidden; the plates in it are active. The two plates for activity
        // take the same place, right of the frame rate: they start at 126 and end at 126 + 294 =
        // 420, level with the wide plate on the line below.
        var plates = Hidden(new SceneObject("", Rect.Filling()));
        return plates.Add(new UiDebugAdIndicationView
        {
            imageAdIndicator = plates.Add(MakePlate(RectAt(0, 420, 1), place)),
            textAdEventName = place,
            imageActivityIndicator = plates.Add(MakePlate(RectAt(FrameRateWidth + Gap, 300 - Gap, 0), MakeLabel("plays"))),
            imageInActivityIndicator = plates.Add(MakePlate(RectAt(FrameRateWidth + Gap, 300 - Gap, 0), inactivity)),
            textInputInactivity = inactivity,
        });
    });

    public static readonly Template<UiBannerDebug> Banner
        = new(nameof(UiBannerDebug), static () => Hidden(MakePlate(Rect.At(.5f, 0, 1000, 120), MakeLabel("Banner"))).Add(new UiBannerDebug()));

    private static Rect RectAt(float left, float width, int line) => new()
    {
        AnchorMin = new(.5f, 1), AnchorMax = new(.5f, 1), Pivot = new(0, 1), SizeDelta = new(width, Height),
        AnchoredPosition = new(Left + left, Top - line * (Height + Gap)),
    };

    private static SceneObject Hidden(SceneObject plate)
    {
        plate.IsActive = false;
        return plate;
    }

    private static SceneObject MakePlate(Rect rect, Label text)
    {
        // Lets presses through, so that the game below a plate can still be played.
        var plate = new SceneObject("Plate", rect, new Image(Ground) { StopsPresses = false });
        plate.Add(new SceneObject("Text", Rect.Filling(10, 2, 10, 2), text));
        return plate;
    }
}
