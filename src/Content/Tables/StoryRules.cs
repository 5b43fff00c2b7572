using Keepshore.Content.Buildings;
using Keepshore.Content.Models.Buildings;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Content.Tables;

/// <summary>Checks that a player can pay for each building, reach each goal, and reads about each building at his new level.</summary>
internal sealed class StoryRules(GameConfig config, Faults faults)
{
    private const string X = nameof(MissionData.ParamX), Y = nameof(MissionData.ParamY), Z = nameof(MissionData.ParamZ);

    /// <summary>The kinds of goals that can't be reached a second time.</summary>
    private static readonly string[] DoneForGood = [MissionBuildBuildingX.Kind, MissionUpgradeBuildingXToLevelY.Kind, MissionUpgradeSkillXToLevelY.Kind,
        MissionUnlockBuildingByDestroyResourceX.Kind, MissionPickupInteractiveObjectX.Kind, MissionGetLevelX.Kind];

    /// <summary>The kinds of goals that count what happens on islands, where the story stands still.</summary>
    private static readonly string[] OnIslands = [MissionWinXBattles.Kind, MissionDefeatXEnemies.Kind, MissionDestroyXEnemyUnitsFromBallista.Kind];

    /// <summary>The kinds of goals that can't be reached without an arrow to their place. The story skips them.</summary>
    private static readonly string[] NeedArrows = [MissionGetXResOfTypeY.Kind, MissionGetXResOfTypeYFromZ.Kind, MissionSpendXResOfTypeYInZ.Kind];

    /// <summary>The building that makes a currency, a good or a hidden chest available. All others are available from the start, or are gifts.</summary>
    private static readonly Dictionary<string, string> Sources = new()
    {
        [GameConfig.REGULAR_COINS] = TradeBuildings.Tent.Id,
        ["Planks"] = Works.Sawmill.Id,
        ["Stone"] = Gates.East.Id,
        ["Fish"] = Gates.North.Id,
        ["Grain"] = Gates.North.Id,
        ["Bread"] = Foods.Bakery.Id,
        ["Iron"] = Stoneworks.Smithy.Id,
        ["Glass"] = TradeBuildings.Market.Id,
        ["ChestMiner"] = Gates.East.Id,
        ["ChestAngler"] = Gates.North.Id,
        ["ChestWanderer"] = Gates.West.Id,
    };

    public void Check()
    {
        CheckBuildings();
        CheckGoals();
        CheckNewLevels();
    }

    /// <summary>Builds whatever can be paid, until nothing more can.</summary>
    private void CheckBuildings()
    {
        var levels = new Dictionary<string, int> { [Castles.Castle.Id] = 1 };
        var buildings = config.BuildingData.Values.Where(static building => building.Id != TableRules.PlayerLevel).ToList();
        bool hasGrown = true;
        while (hasGrown)
        {
            levels[TableRules.PlayerLevel] = FindPlayerLevel(levels);
            hasGrown = false;
            foreach (var building in buildings)
                hasGrown |= Grow(building, levels);
        }
        if (buildings.Find(building => levels.GetValueOrDefault(building.Id) < building.MaxLevel) is { } stuck)
            AddCircle(stuck.Id, levels);
    }

    /// <summary>
    /// Returns the level that the player can reach with these buildings. Islands bring experience again and again, and so do orders, once a building gives
    /// them a place on the board. Until then, he has only what buildings and goals give once.
    /// </summary>
    private int FindPlayerLevel(Dictionary<string, int> levels)
    {
        if (levels.ContainsKey(Army.Pier.Id) || config.RowsRead<OrderScheme>().Any(row => row.AddOrdersCount > 0 && levels.ContainsKey(row.BuildingId)))
            return config.playerMaxLevel;
        long fromBuildings = config.BuildingData.Values.Where(building => levels.ContainsKey(building.Id))
            .SelectMany(static building => building.AddCurrencyOnBuild).Where(static gain => gain.Currency is { isXp: true }).Sum(static gain => gain.Amount);
        long fromGoals = config.GetMissionsData().MissionsDatas.TakeWhile(goal => LevelAfter(goal) <= levels.GetValueOrDefault(goal.ParamX))
            .Where(goal => config.GetCurrencyData(goal.RewardCurrency) is { isXp: true }).Sum(static goal => (long)goal.RewardValue);
        int level = config.GetLevelsConfigData().GetLevelByExperience((int)Math.Min(fromBuildings + fromGoals, int.MaxValue));
        // 0 stands for the last level.
        return level > 0 ? Math.Min(level, config.playerMaxLevel) : config.playerMaxLevel;
    }

    /// <summary>Names buildings that wait for each other, which is why nobody can build them, nor what depends on them.</summary>
    /// <param name="stuck">One of those, or a building that depends on them.</param>
    private void AddCircle(string stuck, Dictionary<string, int> levels)
    {
        var circle = new List<(string Building, string Reason)>();
        while (!circle.Exists(each => each.Building == stuck))
        {
            int next = levels.GetValueOrDefault(stuck) + 1;
            var (prices, required) = config.GetBuildingData(stuck) is { } building && next <= building.MaxLevel ? Needs(building, next) : ([], []);
            var (waitsFor, what) = prices.Where(price => !IsAvailable(price.Id, levels)).Select(static price => (Sources[price.Id], price.Id))
                .Concat(required.Where(each => !IsMet(each, levels)).Select(static each => (each.BuildingId, $"{each.BuildingId} {each.Level}")))
                .FirstOrDefault();
            circle.Add((stuck, what is null ? $"{stuck} ends at {next - 1}" : $"{stuck} {next} needs {what}"));
            stuck = waitsFor ?? stuck;
        }
        circle.RemoveRange(0, circle.FindIndex(each => each.Building == stuck));
        Add(RowOf(stuck, levels.GetValueOrDefault(stuck) + 1), nameof(BuildingScheme.BuildingID),
            $"nobody can reach this level, since {string.Join(" and ", circle.Select(static each => each.Reason))}");
    }

    private bool Grow(BuildingData building, Dictionary<string, int> levels)
    {
        int next = levels.GetValueOrDefault(building.Id) + 1;
        if (next > building.MaxLevel)
            return false;
        var (prices, required) = Needs(building, next);
        if (!prices.All(price => IsAvailable(price.Id, levels)) || !required.All(each => IsMet(each, levels)))
            return false;
        levels[building.Id] = next;
        return true;
    }

    private (IReadOnlyList<CurrencyAmount> Prices, IReadOnlyList<RequiredBuildingData> Required) Needs(BuildingData building, int level)
        => building.Id == TableRules.PlayerLevel ? ([], [new RequiredBuildingData(Army.Pier.Id, 1)])
            : level == 1 ? (building.PricesBuild, building.RequiredBuildings)
            : config.GetUpgradeBuildingData(building.Id)?.HasDataForLevel(level - 1, out var step) == true ? (step.UpgradePrices, step.RequiredBuildings)
            : ([], []);

    private static bool IsAvailable(string currency, Dictionary<string, int> levels)
        => !Sources.TryGetValue(currency, out string? source) || levels.ContainsKey(source);

    private static bool IsMet(RequiredBuildingData required, Dictionary<string, int> levels)
        => levels.GetValueOrDefault(required.BuildingId) >= required.Level;

    private void CheckGoals()
    {
        var story = config.GetMissionsData().MissionsDatas;
        // The levels for which the goals have asked so far.
        var built = new Dictionary<string, int> { [Castles.Castle.Id] = 1 };
        var missing = new HashSet<string>();
        foreach (var (i, goal) in story.Concat(config.GetDailyMissionsData().MissionsDatas).Index())
        {
            if (ReasonAgainst(goal, built) is var (wrong, reason))
                Add(goal, wrong, reason);
            foreach (var (column, building, level) in NeedsOf(goal))
            {
                // What is missing is named only once, and not for all goals that follow.
                if (built.TryGetValue(building, out int before))
                    built[building] = Math.Max(before, level);
                else if (i < story.Count && IsSetBefore(goal, building, built))
                {
                    AddWithNeeds(building, level, built);
                    Add(goal, column, Advice.Of($"{building} has to be built first, so the game asks for that before this goal"));
                }
                else if (missing.Add(building))
                    Add(goal, column, $"this goal needs {building}, for which none before it has asked");
            }
            if (LevelAfter(goal) is > 0 and var reached)
                built[goal.ParamX] = Math.Max(built.GetValueOrDefault(goal.ParamX), reached);
        }
        foreach (var goal in story.Where(static goal => goal.MissionType == MissionCompleteXMissions.Kind))
            Add(goal, nameof(MissionData.MissionType), "it would wait for itself; only a daily goal can count those of the story");
        foreach (var goal in story.Where(static goal => OnIslands.Contains(goal.MissionType)))
            Add(goal, nameof(MissionData.MissionType), $"only a daily goal can count that; for victories, write {MissionWinBattleXTimes.Kind}");
        if (story.Count > 0 && DoneForGood.Contains(story[^1].MissionType))
            Add(story[^1], nameof(MissionData.MissionType), "the last goal comes again at each start, so it must be one that can be reached again");
    }

    /// <summary>Returns why a goal can't be reached, or is reached already, with the column that is to blame; null if it can.</summary>
    /// <param name="built">The levels for which the goals before it have asked.</param>
    private (string Column, string Reason)? ReasonAgainst(MissionData goal, Dictionary<string, int> built)
    {
        if (NeedArrows.Contains(goal.MissionType) && goal.ArrowType is not (nameof(MissionArrowType.Common) or nameof(MissionArrowType.Tutorial)))
            return (nameof(MissionData.ArrowType), "write Common or Tutorial, since nobody can reach this goal without an arrow");
        int level = int.TryParse(goal.ParamY, out int number) ? number : 0;
        switch (goal.MissionType)
        {
            case MissionBuildBuildingX.Kind:
                return built.ContainsKey(goal.ParamX) ? (X, Advice.Of($"{goal.ParamX} stands already when this goal comes")) : null;
            case MissionUpgradeBuildingXToLevelY.Kind:
                int before = built.GetValueOrDefault(goal.ParamX, 1), last = config.GetBuildingData(goal.ParamX)!.MaxLevel;
                return level <= 0 || level > last ? (Y, $"'{goal.ParamY}' is no level of {goal.ParamX}, which has {last}")
                    : level <= before ? (Y, Advice.Of($"{goal.ParamX} has level {before} already when this goal comes")) : null;
            case MissionUpgradeSkillXToLevelY.Kind:
                int highest = LessonOf(goal).Sequence.Count + 1;
                return level > 1 && level <= highest ? null : (Y, $"write a level from 2 to {highest}");
            case MissionGetLevelX.Kind when int.TryParse(goal.ParamX, out int wanted) && wanted > config.playerMaxLevel:
                return (X, $"{config.playerMaxLevel} is the highest level");
            case MissionGetXResOfTypeY.Kind when !HomeBuildings.All.Any(plan => plan.Pile?.Good == goal.ParamY):
                return (Y, $"no pile at home holds {goal.ParamY}, so the game can't always lead to it");
            case MissionGetXResOfTypeYFromZ.Kind when !HasPile(goal.ParamZ, goal.ParamY):
                return (Z, $"{goal.ParamZ} has no pile of {goal.ParamY}");
            case MissionSpendXResOfTypeYInZ.Kind or MissionSpendXResOfTypeYInZTutorial.Kind when config.GetCurrencyData(goal.ParamY) is { HasXp: true }:
                return (Y, $"nobody can spend {goal.ParamY}");
            case MissionUnlockBuildingByDestroyResourceX.Kind or MissionPickupInteractiveObjectX.Kind or StubMission.Kind:
                return null;
            default:
                return int.TryParse(goal.ParamX, out int count) && count > 0 ? null : (X, $"'{goal.ParamX}' is no whole number above 0");
        }
    }

    /// <summary>Whether the hero can fetch a good at a building, which may make it by a recipe.</summary>
    private bool HasPile(string building, string good)
        => HomeBuildings.All.Any(plan => plan.Look.Id == building && plan.Pile?.Good == good)
            || config.RowsRead<RecipeScheme>().Any(row => row.BuildingId == building) && config.RowsRead<RecipeScheme>().Any(row => row.OutRes == good);

    /// <summary>
    /// Returns the buildings that a goal needs, with the column that asks for each. The level of an existing one may be too low, because the game then first
    /// sets its upgrade as a goal.
    /// </summary>
    private IEnumerable<(string Column, string Building, int Level)> NeedsOf(MissionData goal)
    {
        if (goal.MissionType == MissionUpgradeBuildingXToLevelY.Kind)
            yield return (X, goal.ParamX, 1);
        if (goal.MissionType == MissionUpgradeSkillXToLevelY.Kind)
        {
            yield return (X, Works.Blacksmith.Id, 1);
            if (LessonOf(goal).RequiredBuilding is { Length: > 0 } opener)
                yield return (X, opener, 1);
        }
        if (goal is { MissionType: MissionGetXResOfTypeY.Kind, ParamY: GameConfig.REGULAR_COINS })
            yield return (Y, Foods.Cashier.Id, 1);
        if (Sources.TryGetValue(goal.ParamX, out string? gate))
            yield return (X, gate, 1);
        if (Sources.TryGetValue(goal.ParamY, out string? source))
            yield return (Y, source, 1);
        if (goal.MissionType.Contains("_Z"))
            yield return (Z, goal.ParamZ, 1);
        if (LevelAfter(goal) is > 0 and var level)
        {
            foreach (var each in RequiredFor(goal.ParamX, level))
                yield return (level == 1 ? X : Y, each.BuildingId, each.Level);
        }
    }

    /// <summary>
    /// Whether the game sets a missing building as a goal by itself before a goal of the story. It does so for all that construction requires. It also leads to
    /// the plot of a building that has to grow, but not to what that plot waits for, such as the stumps on that of the sawmill.
    /// </summary>
    private bool IsSetBefore(MissionData goal, string building, Dictionary<string, int> built)
        => LevelAfter(goal) > 0 && (building != goal.ParamX || building != Works.Sawmill.Id && RequiredFor(building, 1).All(each => IsMet(each, built)));

    /// <summary>Adds a building at a level, with all that it requires up to there.</summary>
    private void AddWithNeeds(string building, int level, Dictionary<string, int> built)
    {
        for (int next = built.GetValueOrDefault(building) + 1; next <= level; next++)
        {
            built[building] = next;
            foreach (var each in RequiredFor(building, next))
                AddWithNeeds(each.BuildingId, each.Level, built);
        }
    }

    /// <summary>Returns the buildings that a level of a building requires. The player's level isn't among them, since it rises by itself.</summary>
    private IEnumerable<RequiredBuildingData> RequiredFor(string building, int level)
        => Needs(config.GetBuildingData(building)!, level).Required.Where(static each => each.BuildingId != TableRules.PlayerLevel);

    /// <summary>Returns the level that the goal's building has after it, or 0 if the goal builds nothing.</summary>
    private int LevelAfter(MissionData goal) => goal.MissionType switch
    {
        MissionBuildBuildingX.Kind => 1,
        MissionUpgradeBuildingXToLevelY.Kind => int.TryParse(goal.ParamY, out int level) && level <= config.GetBuildingData(goal.ParamX)!.MaxLevel ? level : 0,
        _ => 0,
    };

    private UpgradeSequence LessonOf(MissionData goal) => config.GetUpgradeSequences().First(lesson => lesson.Type.ToString() == goal.ParamX);

    /// <summary>Otherwise the window of a new level would show a building too late, or not at all.</summary>
    private void CheckNewLevels()
    {
        var shown = config.GetLevelsConfigData().LevelsConfigData.Select(static row => (row.LevelUpgrades, row.Icon)).ToHashSet();
        foreach (var row in config.RowsRead<BuildingScheme>().Where(static row => row.ReqBuilding1 == TableRules.PlayerLevel))
        {
            string icon = row.BuildLV == 1 ? row.BuildingID : $"{row.BuildingID}/{row.BuildLV}";
            if (!shown.Contains((row.ReqLV1, icon)))
                Add(row, nameof(BuildingScheme.ReqLV1), $"LevelsData.csv has no line with LevelUpgrades {row.ReqLV1} and Icon {icon}, which tells the player");
        }
    }

    private BuildingScheme RowOf(string building, int level)
        => config.RowsRead<BuildingScheme>().FirstOrDefault(row => row.BuildingID == building && row.BuildLV == level) ?? new BuildingScheme();

    private void Add(object row, string column, string fault) => faults.Add(config.PlaceOf(row), column, fault);
}
