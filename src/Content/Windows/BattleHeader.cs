using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Windows;

/// <summary>The header of a battle: the number of the island, the stars won so far, and, once all soldiers have fallen, the seconds until the defeat.</summary>
public static class BattleHeader
{
    /// <summary>Lets the seconds flash once a second.</summary>
    private static readonly KeyedClip Hurry = new("hurry", new OvroAnimationClip(1, OvroNodes.Colour("Badge/Seconds", Colour.White, 0xFFE48A))
    {
        Loop = true, Ease = Eases.Flash(2),
    });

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
        var countdown = header.Add(new SceneObject("Countdown", Rect.At(0, 1, 440, 336, new(15, -166))));
        countdown.Add(new SceneObject("Badge", Rect.At(.5f, 1, 170, 170), new Image(Looks.RedBadge)))
            .Add(new SceneObject("Seconds", Rect.Filling(16, 16, 16, 20), seconds));
        countdown.Add(new OvroAnimator(Hurry) { PlayOnEnable = Hurry.Key });
        var reason = countdown.Add(new SceneObject("Reason", Rect.At(.5f, 0, 440, 154), new Image(Looks.Tip)));
        reason.Add(new SceneObject("Symbol", Rect.At(0, .5f, 76, 76, new(10, 0)), Icons.Of(SymbolBook.Swords)));
        reason.Add(new SceneObject("Text", Rect.Filling(92, 8, 12, 12), Texts.Pale(Texts.Small).Says("battle_men_fallen")));
        return header.Add(new UiLevelNumberView { textLevel = island, starsView = stars, defeatTimerRoot = countdown, textDefeatTimer = seconds });
    });
}
