using Keepshore.Game.Characters;

namespace Keepshore.Bench;

/// <summary>Counts how often the hero falls in a battle.</summary>
internal sealed class KnockoutCount
{
    private bool _wasDown;

    public int Total { get; private set; }

    /// <summary>Has to be called in every step.</summary>
    public void Watch(CharacterView? hero)
    {
        bool isDown = hero is not { IsDeath: false };
        if (isDown && !_wasDown)
            Total++;
        _wasDown = isDown;
    }
}
