using R3;

namespace Keepshore.Game.Characters;

/// <summary>How far the player has come.</summary>
public interface IPlayer
{
    ReadOnlyReactiveProperty<int> Xp { get; }

    ReadOnlyReactiveProperty<int> Level { get; }

    /// <summary>After every time that one of them is set.</summary>
    Observable<Unit> UpdatePlayerReactiveCommand { get; }

    void SetXp(int value);

    void SetLevel(int value);
}
