using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Services.Scenes;

/// <summary>
/// Covers the change from one scene to the next: with the loading view when the program starts, with clouds between two levels. If the change
/// fails, it tells the player and uncovers the level in which he is.
/// </summary>
public sealed class LevelTransition(
    SignalBus signals, GameConfig config, UiLoadingView loadingView, UiLoadingClouds clouds, LevelSwitch levels, PlayerNotices notices, Lifetime lifetime)
    : IInitializable
{
    public void Initialize() => levels.Failed.Subscribe(Fail).TiedTo(lifetime);

    /// <param name="isInLevel">Whether a level is open, which the clouds then cover.</param>
    /// <param name="isHomeward">Whether the player sails home.</param>
    /// <returns>The time until everything is covered, in seconds.</returns>
    public float Close(bool isInLevel, bool isHomeward)
    {
        if (isInLevel)
            return clouds.Close(isHomeward);
        loadingView.Show(true);
        return 0;
    }

    /// <returns>Whether clouds covered the level.</returns>
    public bool Open()
    {
        if (loadingView.Object.IsActive)
        {
            loadingView.Show(false);
            return false;
        }
        if (!clouds.Object.IsActive)
            return false;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundLevelTransitionEnd));
        clouds.Open();
        return true;
    }

    public void PlayStartSound() => signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundLevelTransitionStart));

    private void Fail(string name)
    {
        // Without a level there is nothing to see, so the loading view stays: it has a button for help.
        bool hasLevel = SceneNames.IsPlayed(levels.Active);
        notices.Show(hasLevel && levels.Active != name ? "notice_no_way" : "notice_failed");
        loadingView.Show(!hasLevel);
        if (clouds.Object.IsActive)
            clouds.Open();
    }
}
