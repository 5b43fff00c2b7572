/*
 * Holds experience and level as separate observable values; neither setter touches the other, so
 * PlayerService has to keep them in step.
 */
namespace Keepshore.Game.Economy.Levels;

/// <summary>The player's experience and level.</summary>
public interface IPlayer
{
    ReadOnlyReactiveProperty<int> Xp { get; }

    ReadOnlyReactiveProperty<int> Level { get; }

    void SetXp(int value);

    void SetLevel(int value);
}

/// <inheritdoc cref="IPlayer"/>
public sealed class Player : IPlayer
{
    private readonly ReactiveProperty<int> _xp = new(0);
    /// <summary>
    /// Starts at 1, the same floor that PlayerService applies on loading.
    /// </summary>
    private readonly ReactiveProperty<int> _level = new(1);

    public ReadOnlyReactiveProperty<int> Xp => _xp;
    public ReadOnlyReactiveProperty<int> Level => _level;

    /// <summary>
    /// Setting an equal value notifies no subscriber.
    /// </summary>
    public void SetXp(int value) => _xp.Value = value;

    public void SetLevel(int value) => _level.Value = value;
}
