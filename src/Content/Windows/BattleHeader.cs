using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Battle.Islands;

namespace Keepshore.Content.Windows;

/// <summary>
/// The header of a battle: the number of the island, the stars won so far, the player's coins and tickets, and the remaining seconds while the hero has no
/// soldiers.
/// </summary>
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
        var coins = new PriceTag(Icons.Coin, size: 36);
        header.Add(new SceneObject("Coins", Rect.At(0, 1, 370, 58, new(320, -20)), new Image(Looks.Pill)))
            .Add(new SceneObject("Amount", Rect.Filling(14, 4, 14, 8))).Add(coins.Object);
        // In the same place as at home, beside the settings.
        var tickets = Texts.Light(42);
        header.Add(IconPlate.Make(Rect.At(1, 1, 176, 58, new(-164, -36)), Icons.Of(Icons.Ticket), tickets));
        // Below the stars, where it hides none of the raiders whom the hero has to find.
        var countdown = header.Add(new SceneObject("Countdown", Rect.At(0, 1, 170, 170, new(90, -166))));
        // The words beside it stay still when it swells, or they would leave the screen.
        var badge = countdown.Add(new SceneObject("Badge", Rect.Filling(), new Image(Looks.RedBadge)));
        badge.Add(new SceneObject("Seconds", Rect.Filling(16, 16, 16, 20), seconds));
        var reason = Texts.Light(Texts.Small).Says("ui_battle_alone");
        reason.Wraps = true;
        countdown.Add(new SceneObject("Reason", Rect.At(.5f, 0, 330, 170, new(0, -178)), new Image(Looks.Pill)))
            .Add(new SceneObject("Text", Rect.Filling(24, 6, 24, 10), reason));
        return header.Add(new UiLevelNumberView
        {
            textLevel = island, starsView = stars, defeatTimerRoot = countdown, defeatTimerBadge = badge, textDefeatTimer = seconds, textCoins = coins.Amount,
            textTickets = tickets,
        });
    });
}
