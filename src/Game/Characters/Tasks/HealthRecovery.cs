using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Heals the hero a little in each second.</summary>
/// <param name="healAmount">Seconds from empty to full.</param>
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
        // A gap in the healing means that there was a fight.
        double now = hero.Services.Clock.Realtime;
        if (now - _lastTick > 2 * Interval)
            hero.ShowAdStartRestoreHp();
        _lastTick = now;
        currentHealth.Value = Math.Clamp(currentHealth.Value + maxHealth.Value / healAmount.Value, 0, maxHealth.Value);
        hero.SetHealth(currentHealth.Value);
    }
}
