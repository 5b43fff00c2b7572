using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;

namespace Keepshore.Game.Migrations;

/// <summary>Keeps the player's level when the required experience changes, and his progress towards the next level unless that is the last one.</summary>
public sealed class ExperienceMigration : ABalanceMigrationStrategy
{
    public string xpCurrency = "";

    /// <summary>Factor from the old amounts of experience to the new ones.</summary>
    public float xpMul = 1;

    private GameConfig _config = null!;
    private IPlayerService _players = null!;
    private ICurrencyController _currencies = null!;

    public void Construct(GameConfig config, IPlayerService players, ICurrencyController currencies)
        => (_config, _players, _currencies) = (config, players, currencies);

    public override void Migrate()
    {
        var levels = _config.GetLevelsConfigData();
        int level = _players.Player.Level.CurrentValue, total = levels.GetTotalExperienceForLevel(level);
        if (!levels.IsLastLevel(level + 1))
        {
            int experience = _players.Player.Xp.CurrentValue;
            if (experience == 0)
                return;
            total += ConvertProgress(levels, (int)MathF.Ceiling(xpMul * experience), levels.GetExperienceForLevel(level + 1));
        }
        _currencies.SetCurrency(new CurrencyAmount(_config.GetCurrencyData(xpCurrency), total));
    }

    /// <summary>
    /// Scales progress to a level of another size: for a total that is halfway to its next level, returns half the size. Never returns the whole
    /// size, which would give the player the next level.
    /// </summary>
    private static int ConvertProgress(LevelsConfig levels, int totalExperience, int size)
    {
        int level = levels.GetLevelByExperience(totalExperience);
        // The experience exceeds the total of all levels.
        if (level == 0)
            return size - 1;
        float part = (float)(totalExperience - levels.GetTotalExperienceForLevel(level)) / levels.GetExperienceForLevel(level + 1);
        return Math.Clamp((int)(part * size), 0, size - 1);
    }
}
