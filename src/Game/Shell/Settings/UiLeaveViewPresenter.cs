using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Settings;

/// <summary>Asks before it closes the game. On an island this gives up an open battle, since the hero is at home at the next start.</summary>
public sealed class UiLeaveViewPresenter(IBattleController battle, WindowState window) : UiPresenter<UiLeaveView>
{
    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.buttonQuit.Clicked.Subscribe(_ => window.RequestClose()).TiedTo(Disposables);
    }

    public void Open()
    {
        View.textQuestion.Text = Translate(battle.IsInBattle ? "ui_leave_battle" : "ui_leave_game");
        View.buttonQuit.IsCostly = battle.IsInBattle;
        View.OpenInFront(this);
    }

    private void Close() => View.HideAnimation(this);
}

/// <summary>The view of the question.</summary>
public sealed class UiLeaveView : UiWindowView
{
    public required Label textQuestion { get; init; }
    public required Button buttonQuit { get; init; }
}
