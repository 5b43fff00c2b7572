namespace Keepshore.Game.Monetization;

/// <summary>Offers to skip a part of a wait.</summary>
public interface IUiTimerSpeedUpPopupViewPresenter
{
    /// <param name="skipAction">Gets the seconds that were skipped.</param>
    void Open(string id, string adPlacement, Action<int> skipAction, Action? close);

    /// <param name="totalTimeSeconds">Of the whole wait.</param>
    void StartTimer(DateTime completeDateTime, int totalTimeSeconds);

    void Close();
}
