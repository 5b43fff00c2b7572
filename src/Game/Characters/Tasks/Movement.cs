using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters.Hero;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>
/// Moves and turns the hero as the player steers, always at full speed. He goes to the place on the ground that is nearest to where he heads, so he slides
/// along walls.
/// </summary>
public sealed class PlayerMoveOnNavMesh(Variable<IInputProvider?> inputProvider, Variable<float> speedMove, Variable<float> speedRotate) : CharacterTask
{
    private const float MinInput = .1f;

    /// <summary>Minimum speed in metres per second, which is 2 cm in a frame of 1/30 second. Where the ground allows less, he stands still at a wall.</summary>
    public const float MinSpeed = .6f;

    protected override Progress OnStep()
    {
        if (inputProvider.Value is not { IsMoveBlocked: false } input || Character.Agent is not { } agent)
            return Progress.Running;
        var direction = input.InputCameraVector;
        if (direction.Length() >= MinInput && agent.Walk(Vector3.Normalize(direction) * Owner.Delta * speedMove.Value, Owner.Delta * MinSpeed))
            TurnTowards(direction, speedRotate.Value);
        return Progress.Running;
    }
}

/// <summary>Sets the character's measured speed on the animator, whatever moves the character.</summary>
public sealed class SetMoveSpeedOnNavMeshToAnimator(Variable<Animator?> animator, Variable<float> speedMove, Variable<float> currentNormalizedSpeed) : Node
{
    /// <summary>
    /// Rate at which the shown speed follows the measured one, per second. Without smoothing, the legs would stop whenever the character is held up for
    /// an instant.
    /// </summary>
    private const float Smoothing = 20;

    private Vector3 _last;

    protected override void OnSetUp() => _last = Object.Transform.Position;

    protected override Progress OnStep()
    {
        var place = Object.Transform.Position;
        float measured = Owner.Delta > 0 ? Vector3.Distance(place, _last) / Owner.Delta / speedMove.Value : 0;
        _last = place;
        float speed = float.Lerp(currentNormalizedSpeed.Value, measured, MathF.Min(1, Owner.Delta * Smoothing));
        currentNormalizedSpeed.Value = Math.Clamp(speed, 0, 1);
        animator.Value?.SetNumber(CharacterMotions.Speed, currentNormalizedSpeed.Value);
        return Progress.Running;
    }
}

/// <summary>Base of the tasks during which zones don't detect the character: its body is off from the start of the task to its end.</summary>
public abstract class WithoutColliderTask : CharacterTask
{
    private Body? _body;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _body = Object.Get<Body>();
    }

    protected override void OnEnter() => _body?.IsEnabled = false;

    protected override void OnStop() => _body?.IsEnabled = true;
}

/// <summary>Switches off soldiers at home soon after they have arrived. A soldier who is sent on before that stays active.</summary>
public sealed class DisableIfGameLevel(Variable<ICharactersController> charactersController) : CharacterTask
{
    private const float Delay = 2;

    private float _left;

    protected override void OnEnter() => _left = Delay;

    protected override Progress OnStep()
    {
        var controller = charactersController.Value;
        if (Character.IsMainPlayer || controller.SceneController.IsTravelLevel)
            return Progress.Done;
        _left -= Character.Services.Clock.UnscaledDelta;
        if (_left > 0)
            return Progress.Running;
        controller.DisableCharacterLogic(Character, removeFromLists: false);
        controller.DisableAnimators(Character);
        return Progress.Done;
    }
}

/// <summary>Heals the hero once per second.</summary>
/// <param name="healAmount">Seconds from no health to full health.</param>
public sealed class HealthRecovery(
    Variable<CharacterView> character, Variable<float> healAmount, Variable<float> maxHealth, Variable<float> currentHealth) : Node
{
    private const float Interval = 1;

    private float _elapsed;
    private double _lastTick;

    protected override Progress OnStep()
    {
        if (!character.Value.IsMainPlayer)
            return Progress.Running;
        _elapsed += Owner.Delta;
        if (_elapsed >= Interval)
            Heal(character.Value);
        return Progress.Running;
    }

    private void Heal(CharacterView hero)
    {
        _elapsed = 0;
        // A gap in the healing means that there was a fight, after which an advert may be shown.
        double now = hero.Services.Clock.Realtime;
        if (now - _lastTick > 2 * Interval)
            hero.ShowAdStartRestoreHp();
        _lastTick = now;
        currentHealth.Value = Math.Clamp(currentHealth.Value + maxHealth.Value / healAmount.Value, 0, maxHealth.Value);
        hero.SetHealth(currentHealth.Value);
    }
}
