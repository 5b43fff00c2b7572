using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Battle.Islands;

namespace Keepshore.Content.Windows;

/// <summary>The header of a battle: the number of the island, the stars won so far, and the seconds left to a hero without soldiers.</summary>
public static class BattleHeader
{
    public static readonly Template<UiLevelNumberView> Template = new(nameof(UiLevelNumberView), static () =>
    {
        var (island, seconds) = (Texts.Light(), Texts.Light(92, Looks.BadgeOutline));
        var header = new SceneObject("Battle", Rect.Filling(), new Canvas(), new Group { StopsPresses = false });
        // The middle stays free, because the next enemies and the keep's health appear there.
        var progress = header.Add(new SceneObject("Progress", Rect.At(0, 1, 330, 128, new(10, -20))));
        progress.Add(new SceneObject("Plate", Rect.At(.5f, 1, 250, 58), new Image(Looks.Pill)))
            .Add(new SceneObject("Name", Rect.Filling(18, 4, 18, 8), island));
        var stars = StarRows.Make(Rect.At(.5f, 0, 300, 72), 68);
        progress.Add(stars.Object);
        // Below the stars, where it hides none of the raiders whom the hero has to find.
        var countdown = header.Add(new SceneObject("Countdown", Rect.At(0, 1, 170, 170, new(90, -166)), new Image(Looks.RedBadge)));
        countdown.Add(new SceneObject("Seconds", Rect.Filling(16, 16, 16, 20), seconds));
        return header.Add(new UiLevelNumberView { textLevel = island, starsView = stars, defeatTimerRoot = countdown, textDefeatTimer = seconds });
    });
}
