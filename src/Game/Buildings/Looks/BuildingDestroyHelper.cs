using Keepshore.Engine.Animation;

namespace Keepshore.Game.Buildings.Looks;

/// <summary>Removes a collapsing building shortly before its clip ends. No building has it at present.</summary>
public sealed class BuildingDestroyHelper : Component
{
    /// <summary>Seconds between the removal and the end of the clip.</summary>
    private const float RemovalLead = .5f;

    private TweenSystem? _tweens;
    private Log _log = null!;

    public void Construct(TweenSystem tweens, Log log)
    {
        (_tweens, _log) = (tweens, log);
        if (IsLive)
            OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (_tweens is null || Object.Get<Animator>() is not { Clips: [var clip, ..] clips })
            return;
        _tweens.RealDelay(MathF.Max(clip.Length - RemovalLead, 0), Object.Destroy).TiedTo(this);
        if (clips.Count > 1)
            _log.Error($"BuildingDestroyHelper potential error animationClips.Length > 1; count = {clips.Count}");
    }
}
