using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Settings;

/// <summary>
/// Asks before it closes the game. On an island the player can also sail home. Either way the hero is at home afterwards, and an open battle stays undecided.
/// </summary>
public sealed class UiLeaveViewPresenter(IBattleController battle, ISceneController scenes, WindowState window) : UiPresenter<UiLeaveView>
{
    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.buttonHome.Clicked.Subscribe(_ => SailHome()).TiedTo(Disposables);
        View.buttonQuit.Clicked.Subscribe(_ => window.RequestClose()).TiedTo(Disposables);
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
        scenes.LoadGameLevel();
    }
}

/// <summary>The view of the question.</summary>
public sealed class UiLeaveView : UiWindowView
{
    public required Label textQuestion { get; init; }
    public required Button buttonHome { get; init; }
    public required Button buttonQuit { get; init; }
}
