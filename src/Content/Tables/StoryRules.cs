using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Content.Tables;

/// <summary>Checks that a player can pay for each building, reach each goal, and reads about each building at his new level.</summary>
internal sealed class StoryRules(GameConfig config, Faults faults)
{
    /// <summary>The building that makes a currency or good available. All others are available from the start, or are gifts.</summary>
    private static readonly Dictionary<string, string> Sources = new()
    {
        ["RegularCoins"] = "BuildingTradeTent",
        ["Planks"] = "BuildingSawmill",
        ["Stone"] = "BuildingGateEast",
        ["Fish"] = "BuildingGateNorth",
        ["Grain"] = "BuildingGateNorth",
        ["Bread"] = "BuildingBakery",
        ["Iron"] = "BuildingSmithy",
        ["Glass"] = "BuildingMarket",
    };

    /// <summary>The levels that the goals have asked for so far.</summary>
    private readonly Dictionary<string, int> _built = new() { ["Castle"] = 1 };

    public void Check()
    {
        CheckBuildings();
        CheckGoals();
        CheckNewLevels();
    }

    /// <summary>Builds whatever can be paid, until nothing more can.</summary>
    private void CheckBuildings()
    {
        var levels = new Dictionary<string, int> { ["Castle"] = 1, [TableRules.PlayerLevel] = config.playerMaxLevel };
        var buildings = config.BuildingData.Values.Where(static building => building.Id != TableRules.PlayerLevel).ToList();
        bool hasGrown = true;
        while (hasGrown)
        {
            hasGrown = false;
            foreach (var building in buildings)
                hasGrown |= Grow(building, levels);
        }
        if (buildings.Find(building => levels.GetValueOrDefault(building.Id) < building.MaxLevel) is { } stuck)
            AddCircle(stuck.Id, levels);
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
        => level == 1 ? (building.PricesBuild, building.RequiredBuildings)
            : config.GetUpgradeBuildingData(building.Id)?.HasDataForLevel(level - 1, out var step) == true ? (step.UpgradePrices, step.RequiredBuildings)
            : ([], []);

    private static bool IsAvailable(string currency, Dictionary<string, int> levels)
        => !Sources.TryGetValue(currency, out string? source) || levels.ContainsKey(source);

    private static bool IsMet(RequiredBuildingData required, Dictionary<string, int> levels)
        => levels.GetValueOrDefault(required.BuildingId) >= required.Level;

    private void CheckGoals()
    {
        var story = config.GetMissionsData().MissionsDatas;
        foreach (var goal in story.Concat(config.GetDailyMissionsData().MissionsDatas))
        {
            if (ReasonAgainst(goal) is var (column, reason))
                Add(goal, column, reason);
        }
        if (story.Count > 0 && IsDoneForGood(story[^1].MissionType))
            Add(story[^1], nameof(MissionData.MissionType), "the last goal comes again at each start, so it must be one that can be reached again");
    }

    private static bool IsDoneForGood(string kind) => kind.StartsWith("Build", StringComparison.Ordinal) || kind.StartsWith("Unlock", StringComparison.Ordinal)
        || kind.StartsWith("GetLevel", StringComparison.Ordinal) || kind is MissionUpgradeBuildingXToLevelY.Kind or MissionUpgradeSkillXToLevelY.Kind;

    /// <summary>Returns why a goal can't be reached when it starts, with the column that is to blame, or null if it can.</summary>
    private (string Column, string Reason)? ReasonAgainst(MissionData goal)
    {
        const string X = nameof(MissionData.ParamX), Y = nameof(MissionData.ParamY), Z = nameof(MissionData.ParamZ);
        int level = int.TryParse(goal.ParamY, out int number) ? number : 0;
        switch (goal.MissionType)
        {
            case MissionBuildBuildingX.Kind:
                return _built.TryAdd(goal.ParamX, 1) ? Missing(X, goal.ParamX, 1) : (X, $"{goal.ParamX} stands already when this goal comes");
            case MissionUpgradeBuildingXToLevelY.Kind:
                if (NotBuilt(X, goal.ParamX) is { } missing)
                    return missing;
                int before = _built[goal.ParamX], last = config.GetBuildingData(goal.ParamX)!.MaxLevel;
                if (level <= before || level > last)
                    return (Y, $"{goal.ParamX} has level {before} when this goal comes, and {last} is its last; write one between");
                _built[goal.ParamX] = level;
                return Missing(Y, goal.ParamX, level);
            case MissionUpgradeSkillXToLevelY.Kind:
                var lesson = config.GetUpgradeSequences().First(lesson => lesson.Type.ToString() == goal.ParamX);
                return level < 2 || level > lesson.Sequence.Count + 1 ? (Y, $"write a level from 2 to {lesson.Sequence.Count + 1}")
                    : lesson.RequiredBuilding.Length > 0 ? NotBuilt(X, lesson.RequiredBuilding) : null;
            case MissionUnlockBuildingByDestroyResourceX.Kind or MissionPickupInteractiveObjectX.Kind or StubMission.Kind:
                return null;
            default:
                return !int.TryParse(goal.ParamX, out int count) || count <= 0 ? (X, $"'{goal.ParamX}' is no whole number above 0")
                    : goal.MissionType.Contains("_Y") && goal.ParamY.Length == 0 ? (Y, "the cell is empty")
                    : goal.MissionType.Contains("_Z") ? NotBuilt(Z, goal.ParamZ) : null;
        }
    }

    /// <summary>
    /// Returns what a level requires that no goal has asked for. The level of an existing building may be too low, because the game then first sets its
    /// upgrade as a goal.
    /// </summary>
    private (string Column, string Reason)? Missing(string column, string building, int level)
    {
        foreach (var required in Needs(config.GetBuildingData(building)!, level).Required.Where(static each => each.BuildingId != TableRules.PlayerLevel))
        {
            if (NotBuilt(column, required.BuildingId) is { } missing)
                return missing;
            _built[required.BuildingId] = Math.Max(_built[required.BuildingId], required.Level);
        }
        return null;
    }

    /// <summary>Says that no goal has asked for a building yet. It does so once, and not again for all goals that follow.</summary>
    private (string Column, string Reason)? NotBuilt(string column, string building)
        => !_built.TryAdd(building, 1) ? null
            : (column, building.Length == 0 ? "the cell is empty" : $"this goal needs {building}, for which none before it has asked");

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
