/*
 * Holds experience and level as two independent values: neither setter derives one from the other
 * or checks the range. Each setter stores its value before it fires the shared update stream, so
 * that subscribers to the stream read the new value.
 */
namespace Keepshore.Game.Progression.Levels;

/// <summary>The player's experience and level.</summary>
public interface IPlayer
{
    ReadOnlyReactiveProperty<int> Xp { get; }

    ReadOnlyReactiveProperty<int> Level { get; }

    /// <summary>Fires whenever the experience or the level is set.</summary>
    Observable<Unit> UpdatePlayerReactiveCommand { get; }

    void SetXp(int value);

    void SetLevel(int value);
}

/// <inheritdoc cref="IPlayer"/>
public sealed class Player : IPlayer
{
    private readonly ReactiveProperty<int> _xp = new(0);
    private readonly ReactiveProperty<int> _level = new(1);
    private readonly Subject<Unit> _update = new();

    public ReadOnlyReactiveProperty<int> Xp => _xp;
    public ReadOnlyReactiveProperty<int> Level => _level;
    public Observable<Unit> UpdatePlayerReactiveCommand => _update;

    public void SetXp(int value)
    {
        _xp.Value = value;
        // Fires even when the value is unchanged, whereas the reactive property reports only
        // changes.
        _update.OnNext(Unit.Default);
    }

    public void SetLevel(int value)
    {
        _level.Value = value;
        _update.OnNext(Unit.Default);
    }
}
