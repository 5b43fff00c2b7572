/*
 * Fills the asset store with the game's sound settings, its effects and two music tracks. AddTo
 * builds one SoundData, and for each moment the local function Effect wraps the clips in a
 * SoundFxData, stores it under a key of its own and returns it for the field. One call thus
 * registers an effect and links it to its moment.
 */
using Keepshore.Engine.Assets;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Content.Sounds;

/// <summary>Names the clips by the game's moments, and the music by where it is played.</summary>
public static class EffectShelf
{
    public static void AddTo(AssetStore assets)
    {
        // The initializer runs before Add is called, so the effects are in the store before the
        // SoundData that refers to them.
        assets.Add("Game/ConfigsData/SoundData", new SoundData
        {
            soundButtonClick = Effect(WindowSounds.ButtonClick),
            soundWindowOpen = Effect(WindowSounds.WindowOpen),
            soundUpgrade = Effect(WindowSounds.Upgrade),
            soundNewTask = Effect(WindowSounds.NewTask),
            soundTaskDone = Effect(WindowSounds.TaskDone),
            soundUnlockFeature = Effect(WindowSounds.UnlockFeature),
            soundLevelTransitionStart = Effect(WindowSounds.CloudsClose),
            soundLevelTransitionEnd = Effect(WindowSounds.CloudsOpen),
            soundTownHallFireWork = Effect(WorkSounds.Firework),
            soundStarShow = Effect([.. WindowSounds.Stars]),
            soundStarApply = Effect(WindowSounds.StarApply),
            soundLevelComplete = Effect(WindowSounds.LevelComplete),
            soundLevelUp = Effect(WindowSounds.LevelUp),
            soundBallistaAttack = Effect(BattleSounds.BallistaAttack),
            soundBallistaActivation = Effect(BattleSounds.BallistaActivation),
            soundCharacterDeath = Effect(BattleSounds.CharacterDeath),
            soundBuildingHighlight = Effect(WindowSounds.BuildingHighlight),
            soundBuildingBuild = Effect(WorkSounds.BuildingBuild),
            soundBuildingUpgrade = Effect(WorkSounds.BuildingUpgrade),
            soundBuildingDamage = Effect([.. BattleSounds.BuildingDamage]),
            soundBuildingFall = Effect(BattleSounds.BuildingFall),
            soundTargetHighlight = Effect(WindowSounds.TargetHighlight),
        });
        assets.Add("SoundsData/Music/Main", new MusicTrackData("Main") { clip = Music.Island });
        assets.Add("SoundsData/Music/Battle", new MusicTrackData("Battle") { clip = Music.Battle });

        // Needs at least one clip, because the first gives the effect its name; an empty list
        // fails at clips[0].
        SoundFxData Effect(params SoundClip[] clips)
        {
            // Of three clips, the first becomes clip and the other two additionalClips. With a
            // single clip, additionalClips is empty, not null.
            var effect = new SoundFxData(clips[0].Name) { clip = clips[0], additionalClips = [.. clips.Skip(1)] };
            assets.Add($"SoundsData/SoundFx/{effect.Id}", effect);
            return effect;
        }
    }
}
