using Keepshore.Game.Buildings.Castle;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Progression.Levels;

/// <summary>
/// Decides whether news may open a window by itself; otherwise it is only a message. Windows that nobody has asked for come at least two minutes apart.
/// That of a new level never waits, because it brings a reward. So all others give way to it, even before it opens.
/// </summary>
public sealed class NewsWindows(UnaskedWindows unasked, IPlayerService players, ICastleLevelUpController levels, ICurrencyController purse)
{
    /// <summary>Minimum time after another window, in seconds.</summary>
    private const float Pause = 120;

    /// <summary>Part of the experience for the next level after which that level may come within two minutes.</summary>
    private const float NearPart = .5f;

    public bool MayOpen => unasked.SecondsSinceLast >= Pause && !levels.HasLevelUp() && !IsLevelNear;

    private bool IsLevelNear
    {
        get
        {
            players.GetLevelByXp(out int needed);
            long coming = purse.CurrencyData.Values.Where(static currency => currency.isXp).Sum(currency => purse.GetOwed(currency.Id));
            return players.GetDifferenceXp() + coming >= needed * NearPart;
        }
    }
}
