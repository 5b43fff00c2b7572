using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Settings;

/// <summary>Asks before it closes the game. On an island the player can also give up the battle and sail home.</summary>
public sealed class UiLeaveViewPresenter(
    IBattleController battle, IProgressBattleController progress, ISceneController scenes, WindowState window) : UiPresenter<UiLeaveView>
{
    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.buttonHome.Clicked.Subscribe(_ => SailHome()).TiedTo(Disposables);
        View.buttonQuit.Clicked.Subscribe(_ => Quit()).TiedTo(Disposables);
        View.buttonHome.Object.IsActive = scenes.IsTravelLevel;
    }

    public void Open()
    {
        View.textQuestion.Text = Translate(!scenes.IsTravelLevel ? "ui_leave_game" : battle.IsBattleWinInTravel ? "ui_leave_won" : "ui_leave_battle");
        View.OpenInFront(this);
    }

    private void Close() => View.HideAnimation(this);

    private void SailHome()
    {
        Close();
        // The window of the defeat leads home too.
        if (!GiveUp())
            scenes.LoadGameLevel();
    }

    private void Quit()
    {
        GiveUp();
        window.RequestClose();
    }

    /// <summary>
    /// Counts leaving as a defeat if the player has won stars, so that he is paid for them. After a victory the battle can't be lost any more, and the save
    /// owes him the reward.
    /// </summary>
    /// <returns>Whether the window of the defeat has opened.</returns>
    private bool GiveUp() => progress.GetCurrentStarsCount() > 0 && battle.Lose();
}

/// <summary>The view of the question.</summary>
public sealed class UiLeaveView : UiWindowView
{
    public required Label textQuestion { get; init; }
    public required Button buttonHome { get; init; }
    public required Button buttonQuit { get; init; }
}
