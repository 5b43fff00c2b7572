using Keepshore.Engine.Input;
using Keepshore.Game.Characters.Harvest;

namespace Keepshore.Game.Characters;

/// <summary>Work in repeated turns at one resource, until it is used up or the character is called away.</summary>
internal sealed class CollectProcess(
    CharacterView character, CollectedResource resource, InteractiveObjectExtendProcess work, float damage, Control control, TweenSystem tweens, Action ended)
{
    /// <summary>Seconds at the start during which the player can't move the hero.</summary>
    private const float HoldTime = .2f;

    private Tween _tween;
    private bool _isEnding;

    public bool IsRunning => _tween.IsRunning;

    /// <summary>Whether the resource was removed during the work.</summary>
    public bool HasLostResource => resource.IsGone && IsRunning && !_isEnding;

    public void Start()
    {
        if (character.IsMainPlayer)
        {
            // Tied to the hero, since the delay doesn't call back if the level ends first.
            var token = control.Take(Controls.Movement).TiedTo(character);
            tweens.RealDelay(HoldTime, token.Dispose);
        }
        Begin();
    }

    /// <summary>Breaks off the work. It counts as running until the final clip has ended.</summary>
    public void End()
    {
        if (!IsRunning || _isEnding)
            return;
        _tween.Kill();
        work.EndProcess();
        Finish();
    }

    private void Begin() => Play(work.StartCharacterTrigger, work.StartCharacterAnimationClip, Fill);

    private void Fill()
    {
        character.Animator?.SetTrigger(work.IdleCharacterTrigger);
        work.StartProcess();
        _tween = tweens.Value(0, 1, work.ProcessDuration, work.SetProgress).Ease(Eases.Linear).TiedTo(character).Then(Take);
    }

    private void Take()
    {
        resource.ApplyDamage(damage, character, isBaseTarget: true);
        work.EndProcess();
        if (resource.CurrentHealth > 0)
            Begin();
        else
            Finish();
    }

    private void Finish()
    {
        _isEnding = true;
        Play(work.EndCharacterTrigger, work.EndCharacterAnimationClip, ended);
    }

    private void Play(string trigger, string clip, Action next)
    {
        character.Animator?.SetTrigger(trigger);
        float length = clip.Length > 0 ? character.Animator?.LengthOf(clip) ?? 0 : 0;
        _tween = tweens.RealDelay(length, next).TiedTo(character);
    }
}
