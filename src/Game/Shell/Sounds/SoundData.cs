namespace Keepshore.Game.Shell.Sounds;

/// <summary>The sounds of the game's moments.</summary>
public sealed class SoundData
{
    /// <summary>Where the assets keep the one that there is.</summary>
    public const string Path = "Game/ConfigsData/SoundData";

    public required SoundFxData soundButtonClick;
    public required SoundFxData soundWindowOpen;
    public required SoundFxData soundUpgrade;
    public required SoundFxData soundNewTask;
    public required SoundFxData soundTaskDone;
    public required SoundFxData soundUnlockFeature;
    public required SoundFxData soundLevelTransitionStart;
    public required SoundFxData soundLevelTransitionEnd;
    public required SoundFxData soundTownHallFireWork;
    public required SoundFxData soundStarShow;
    public required SoundFxData soundStarApply;
    public required SoundFxData soundLevelComplete;
    public required SoundFxData soundLevelUp;
    public required SoundFxData soundBallistaAttack;
    public required SoundFxData soundBallistaActivation;
    public required SoundFxData soundCharacterDeath;
    public required SoundFxData soundBuildingHighlight;
    public required SoundFxData soundBuildingBuild;
    public required SoundFxData soundBuildingUpgrade;
    public required SoundFxData soundBuildingDamage;
    public required SoundFxData soundBuildingFall;
    public required SoundFxData soundTargetHighlight;
}
