using Keepshore.Engine.Assets;
using Keepshore.Game.Platform;

namespace Keepshore.Content.Sounds;

/// <summary>Assigns a sound effect to each event in <see cref="SoundData"/>.</summary>
internal static class SoundMoments
{
    public static SoundData Of(AssetStore assets)
    {
        return new SoundData
        {
            soundButtonClick = Effect("button-click"),
            soundWindowOpen = Effect("window-open"),
            soundUpgrade = Effect("upgrade"),
            soundNewTask = Effect("new-task"),
            soundTaskDone = Effect("task-done"),
            soundUnlockFeature = Effect("unlock-feature"),
            soundLevelTransitionStart = Effect("clouds-close"),
            soundLevelTransitionEnd = Effect("clouds-open"),
            soundTownHallFireWork = Effect("firework"),
            soundStarShow = Effect("star"),
            soundStarApply = Effect("star-apply"),
            soundLevelComplete = Effect("level-complete"),
            soundLevelUp = Effect("level-up"),
            soundDefeat = Effect("defeat"),
            soundArrowShot = Effect("arrow-shot"),
            soundBallistaAttack = Effect("ballista-attack"),
            soundBallistaActivation = Effect("ballista-activation"),
            soundBallistaHit = Effect("ballista-hit"),
            soundCharacterDeath = Effect("character-death"),
            soundBuildingHighlight = Effect("building-highlight"),
            soundBuildingBuild = Effect("building-build"),
            soundBuildingUpgrade = Effect("building-upgrade"),
            soundBuildingDamage = Effect("building-damage"),
            soundBuildingFall = Effect("building-fall"),
            soundTargetHighlight = Effect("target-highlight"),
        };

        SoundFxData Effect(string name)
            => assets.Load<SoundFxData>($"{SoundFxData.Folder}/{name}") ?? throw new ArgumentException($"There is no effect {name}");
    }
}
