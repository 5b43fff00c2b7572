using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Levels;

namespace Keepshore.Game.Data.Migrations;

/// <summary>Keeps the player's level, and his progress within it, when the required experience changes.</summary>
public sealed class ExperienceMigration : ABalanceMigrationStrategy
{
    public string xpCurrency = "";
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
    /// Takes the progress that a total of experience makes towards its next level, and returns the experience for the same progress within a
    /// level of another size. That is never the whole level, which would give the player the next one.
    /// </summary>
    private static int ConvertProgress(LevelsConfig levels, int experience, int size)
    {
        int level = levels.GetLevelByExperience(experience);
        // The experience exceeds the total of all levels.
        if (level == 0)
            return size - 1;
        float part = (float)(experience - levels.GetTotalExperienceForLevel(level)) / levels.GetExperienceForLevel(level + 1);
        return Math.Clamp((int)(part * size), 0, size - 1);
    }
}
