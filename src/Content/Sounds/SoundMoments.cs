/*
 * Links the game's events to effects that WindowSounds, WorkSounds and BattleSounds hold in static
 * fields, and builds none of its own. SoundAssets stores the result after it has added the effects
 * and the music.
 */
using Keepshore.Game.Platform;

namespace Keepshore.Content.Sounds;

/// <summary>Assigns a sound effect to each event in <see cref="SoundData"/>.</summary>
internal static class SoundMoments
{
    /// <summary>
    /// An effect needs a line here only if an event in SoundData starts it. Coins, Chops and others
    /// in WorkSounds have none, yet SoundAssets still stores them, because it finds effects by
    /// their fields and not through this table.
    /// </summary>
    public static readonly SoundData All = new()
    {
        soundButtonClick = WindowSounds.ButtonClick,
        soundWindowOpen = WindowSounds.WindowOpen,
        soundUpgrade = WindowSounds.Upgrade,
        soundNewTask = WindowSounds.NewTask,
        soundTaskDone = WindowSounds.TaskDone,
        soundUnlockFeature = WindowSounds.UnlockFeature,
        soundLevelTransitionStart = WindowSounds.CloudsClose,
        soundLevelTransitionEnd = WindowSounds.CloudsOpen,
        soundTownHallFireWork = WorkSounds.Firework,
        soundStarShow = WindowSounds.Stars,
        soundStarApply = WindowSounds.StarApply,
        soundLevelComplete = WindowSounds.LevelComplete,
        soundLevelUp = WindowSounds.LevelUp,
        soundDefeat = BattleSounds.Defeat,
        soundBallistaAttack = BattleSounds.BallistaAttack,
        soundBallistaActivation = BattleSounds.BallistaActivation,
        soundBallistaHit = BattleSounds.BallistaHit,
        soundCharacterDeath = BattleSounds.CharacterDeath,
        soundBuildingHighlight = WindowSounds.BuildingHighlight,
        soundBuildingBuild = WorkSounds.BuildingBuild,
        soundBuildingUpgrade = WorkSounds.BuildingUpgrade,
        soundBuildingDamage = BattleSounds.BuildingDamage,
        soundBuildingFall = BattleSounds.BuildingFall,
        soundTargetHighlight = WindowSounds.TargetHighlight,
    };
}
