using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Migrations;

/// <summary>
/// Takes the hero back to the last level of a lesson that has fewer levels now, or none, and returns what he has paid for more than that.
/// </summary>
public sealed class LessonMigration : ABalanceMigrationStrategy
{
    public EUpgradeSequenceType lesson;

    /// <summary>Former prices of all levels, in coins.</summary>
    public int[] formerPrices = [];

    private IGameDataController _data = null!;
    private ICurrencyController _purse = null!;
    private GameConfig _config = null!;

    public void Construct(IGameDataController data, ICurrencyController purse, GameConfig config) => (_data, _purse, _config) = (data, purse, config);

    public override void Migrate()
    {
        var levels = _config.GetUpgradeSequences().FirstOrDefault(sequence => sequence.Type == lesson)?.Sequence ?? [];
        if (_data.CurrentGameData.MainPlayerUpgrades?.Find(saved => saved.Type == lesson) is not { } learnt)
            return;
        // A level that is being learnt is paid for too.
        int paid = learnt.Level + (learnt.TimerActive ? 1 : 0);
        if (paid <= levels.Count)
            return;
        learnt.Level = levels.Count;
        learnt.TimerActive = false;
        long rest = formerPrices.Take(paid).Sum() - levels.Sum(static level => level.Price[0].Amount);
        if (rest > 0)
            _purse.AddCurrency(new CurrencyAmount(_config.GetCurrencyData(GameConfig.REGULAR_COINS), rest));
    }
}
