using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Harvest;

/// <summary>
/// Replaces each blow with a longer turn of work: after the start clip, the character waits until a ring is full, and then gathers. The end clip is
/// played once, after the last turn.
/// </summary>
public sealed class InteractiveObjectExtendProcess : ObjectComponent
{
    public UiInteractView? UiInteractView { get; init; }

    /// <summary>Time until the ring is full, in seconds.</summary>
    public float ProcessDuration { get; init; } = 1;

    public string StartCharacterTrigger { get; init; } = "";
    public string StartCharacterAnimationClip { get; init; } = "";
    public string IdleCharacterTrigger { get; init; } = "";
    public string EndCharacterTrigger { get; init; } = "";
    public string EndCharacterAnimationClip { get; init; } = "";

    public void StartProcess()
    {
        UiInteractView?.SetActive(true);
        UiInteractView?.SetProgress(0);
    }

    /// <param name="progress">From 0 to 1.</param>
    public void SetProgress(float progress) => UiInteractView?.SetProgress(progress);

    public void EndProcess() => UiInteractView?.SetActive(false);

    protected override void Init()
    {
        base.Init();
        Entity.AddInteractiveObjectExtendProcess(this);
    }
}

[Game(18)]
public sealed class InteractiveObjectExtendProcessComponent : DataComponent<InteractiveObjectExtendProcess>;
