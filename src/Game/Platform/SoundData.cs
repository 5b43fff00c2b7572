using Keepshore.Engine.Sounds;

namespace Keepshore.Game.Platform;

/// <summary>The sounds of the game's events.</summary>
public sealed class SoundData
{
    /// <summary>Path of the only instance in the asset store.</summary>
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
}

/// <summary>A sound effect, whose clips play in turn.</summary>
public sealed class SoundFxData(string name)
{
    /// <summary>Folder of all effects in the asset store.</summary>
    public const string Folder = "SoundsData/SoundFx";

    /// <summary>The first clip; the effect is silent without it.</summary>
    public SoundClip? clip;
    public IReadOnlyList<SoundClip> additionalClips = [];

    /// <summary>Minimum time between two starts, in seconds of game time.</summary>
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
    /// <summary>Folder of all tracks in the asset store.</summary>
    public const string Folder = "SoundsData/Music";
}
