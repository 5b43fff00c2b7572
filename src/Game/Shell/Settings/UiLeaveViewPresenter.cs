using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Settings;

/// <summary>Asks before it closes the game. On an island the player can also give up the battle and sail home.</summary>
public sealed class UiLeaveViewPresenter(IBattleController battle, IProgressBattleController progress, ICharactersController characters, ISceneController scenes, WindowState window)
    : UiPresenter<UiLeaveView>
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
        View.textQuestion.Text = Translate(scenes.IsTravelLevel ? "ui_leave_battle" : "ui_leave_game");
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
    /// Counts leaving as a defeat if the player has won stars, so that he is paid for them. After a victory the battle can't be lost any more, and the save owes him the reward.
    /// It counts as a victory once all raiders have fallen, since only the fall of the keep is missing then, which needs nobody.
    /// </summary>
    /// <returns>Whether the window of the defeat has opened.</returns>
    private bool GiveUp()
    {
        if (scenes.IsTravelLevel && characters.Enemies.All(static raider => raider.IsDeath))
            battle.Win();
        return progress.GetCurrentStarsCount() > 0 && battle.Lose();
    }
}

/// <summary>The view of the question.</summary>
public sealed class UiLeaveView : UiWindowView
{
    public required Label textQuestion { get; init; }
    public required Button buttonHome { get; init; }
    public required Button buttonQuit { get; init; }
}
