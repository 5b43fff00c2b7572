using Keepshore.Engine.Composition;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Records;

namespace Keepshore.Playtest.Players;

/// <summary>A simulated player of the whole game: builds at home until the army is strong enough for the next island, and conquers it.</summary>
/// <param name="services">Returns the services of the current level.</param>
/// <param name="begin">Minutes that were already played, if it continues a saved game.</param>
public sealed class Playthrough(ScriptedPlayer player, Func<IServices> services, PlayStyle style, double begin = 0)
{
    /// <summary>Time without anything new after which the playthrough fails, in minutes.</summary>
    private const double MaxIdleMinutes = 60;

    private readonly Captain _captain = new(player, services) { TakesShortcuts = style.TakesShortcuts };

    /// <summary>Share of the required army power that is enough to sail.</summary>
    private readonly float _minPowerShare = style.TakesShortcuts ? .8f : 1;
    private readonly Raider? _raider = style.TakesShortcuts ? new Raider(player, services) : null;
    private KeenPlayer? _keen;

    /// <summary>Strength at the last defeat on the next island; 0 if there was none.</summary>
    private float _strengthAtDefeat;

    public Diary Diary { get; } = new(player.Loop, begin);

    /// <summary>Plays at home until the army is strong enough for the next island.</summary>
    public void Prepare()
    {
        _keen ??= BeginAtHome();
        while (_keen.NeedsArmy = !_captain.CanSail || _captain.Power < _captain.PowerNeeded * _minPowerShare || _captain.Strength <= _strengthAtDefeat)
        {
            if (Diary.Minute - (Diary.News.Count > 0 ? Diary.News[^1].Minute : Diary.Begin) > MaxIdleMinutes)
                throw new ScriptException($"Nothing new for {MaxIdleMinutes} minutes. {_keen}");
            if (_captain.CanSail && _raider?.TrySail(_keen.Missing, Diary.Income.Select(static level => level.Coins).DefaultIfEmpty().Max()) == true)
            {
                Diary.Count(new(ActivityKind.Raids));
                _keen = BeginAtHome();
                continue;
            }
            _keen.TakeTurn();
            Diary.Count(_keen.Activity);
        }
    }

    /// <summary>Plays until the next island is conquered, and comes home.</summary>
    public void TakeIsland()
    {
        bool isWon;
        do
        {
            Prepare();
            var (island, strength) = (_captain.Island, _captain.Strength);
            isWon = _captain.Conquer();
            Diary.Count(new(ActivityKind.Fights));
            Diary.Write(isWon ? $"island {island}" : $"defeat on island {island}");
            (_keen, _strengthAtDefeat) = (null, isWon ? 0 : strength);
        } while (!isWon);
    }

    private KeenPlayer BeginAtHome()
    {
        Reader.Follow(services(), player.Loop.Tweens, seconds: 2, paysForMore: style.TakesShortcuts);
        Diary.Follow(services());
        return new KeenPlayer(player, services(), style);
    }
}
