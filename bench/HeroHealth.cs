using Keepshore.Game.Characters;

namespace Keepshore.Bench;

/// <summary>Follows the hero's health in a battle.</summary>
internal sealed class HeroHealth
{
    private bool _wasDown;

    /// <summary>Number of times that he has fallen.</summary>
    public int Knockouts { get; private set; }

    /// <summary>His lowest health, as a share of his full health.</summary>
    public float Lowest { get; private set; } = 1;

    /// <summary>Has to be called in every step.</summary>
    public void Watch(CharacterView? hero)
    {
        bool isDown = hero is not { IsDeath: false };
        if (isDown && !_wasDown)
            Knockouts++;
        _wasDown = isDown;
        Lowest = MathF.Min(Lowest, isDown ? 0 : MathF.Max(0, hero!.Health.Value) / hero.MaxHealth);
    }

    /// <summary>Describes the lowest health in some battles: the average and the range.</summary>
    public static string Describe(IReadOnlyCollection<float> lowest) => $"{lowest.Average():0%} ({lowest.Min():0%}–{lowest.Max():0%})";
}
