using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Debug.Scripts;

namespace Keepshore.Game.Debug.Playing;

/// <summary>Somebody who plays the whole game: he builds at home until his army is a match for the next island, and takes it.</summary>
/// <param name="services">Each level has its own.</param>
public sealed class Playthrough(ScriptedPlayer player, Func<IServices> services, Temper temper)
{
    /// <summary>Minutes without anything new after which nobody plays on.</summary>
    private const double Patience = 60;

    private readonly Captain _captain = new(player, services) { TakesShortcuts = temper.TakesShortcuts };

    /// <summary>The share of the due army with which he dares to sail.</summary>
    private readonly float _courage = temper.TakesShortcuts ? .8f : 1;
    private KeenPlayer? _keen;

    /// <summary>The strength that was not enough the last time.</summary>
    private float _beaten;

    public Diary Diary { get; } = new(player.Loop);

    /// <summary>Plays at home until his army is a match for the next island.</summary>
    public void Prepare()
    {
        _keen ??= Arrive();
        while (_keen.NeedsArmy = !_captain.CanSail || _captain.Power < _captain.PowerNeeded * _courage || _captain.Strength <= _beaten)
        {
            if (Diary.Minute - (Diary.News.Count > 0 ? Diary.News[^1].Minute : 0) > Patience)
                throw new ScriptException($"Nothing new comes. {_keen}");
            _keen.TakeTurn();
            Diary.Count(_keen.Deed);
        }
    }

    /// <summary>Plays until the next island is won, and comes home from there.</summary>
    public void TakeIsland()
    {
        bool isWon;
        do
        {
            Prepare();
            var (island, strength) = (_captain.Island, _captain.Strength);
            isWon = _captain.Conquer();
            Diary.Count(Diary.Fights);
            Diary.Write(isWon ? $"island {island}" : $"defeat on island {island}");
            (_keen, _beaten) = (null, isWon ? 0 : strength);
        } while (!isWon);
    }

    private KeenPlayer Arrive()
    {
        Reader.Follow(services(), player.Loop.Tweens, seconds: 2, paysForMore: temper.TakesShortcuts);
        Diary.Follow(services());
        return new KeenPlayer(player, services(), temper);
    }
}
