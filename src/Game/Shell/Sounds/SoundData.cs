using Keepshore.Engine.Sounds;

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
    public required SoundFxData soundDefeat;
    public required SoundFxData soundArrowShot;
    public required SoundFxData soundBallistaAttack;
    public required SoundFxData soundBallistaActivation;
    public required SoundFxData soundBallistaHit;
    public required SoundFxData soundCharacterDeath;
    public required SoundFxData soundBuildingHighlight;
    public required SoundFxData soundBuildingBuild;
    public required SoundFxData soundBuildingUpgrade;
    public required SoundFxData soundBuildingDamage;
    public required SoundFxData soundBuildingFall;
    public required SoundFxData soundTargetHighlight;

    /// <summary>The hero has not what a mark asks for.</summary>
    public required SoundFxData soundMissing;
}

/// <summary>One sound effect: its clips play in turn.</summary>
public sealed class SoundFxData(string name)
{
    /// <summary>Where the assets keep all effects by name.</summary>
    public const string Folder = "SoundsData/SoundFx";

    /// <summary>Without it the effect is silent.</summary>
    public SoundClip? clip;
    public IReadOnlyList<SoundClip> additionalClips = [];

    /// <summary>Seconds of game time in which it does not start again.</summary>
    public float delayPlayDouble;

    /// <summary>In percent.</summary>
    public int volume = 100;

    public string Id => name;

    public float Volume => volume * .01f;
}

/// <summary>A piece of music.</summary>
/// <param name="Volume">In percent.</param>
public sealed record MusicTrackData(string Id, SoundClip Clip, int Volume = 100, bool Loop = true)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "SoundsData/Music";
}
