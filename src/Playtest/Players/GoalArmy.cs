using Keepshore.Content.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Playtest.Players;

/// <summary>
/// What a player has for a battle if he has done all that the story's goals asked for until then, and nothing else. All benchmarks of battles use it, and
/// the simulated players sail with its power.
/// </summary>
/// <param name="Damage">Levels of the hero's lesson in damage.</param>
/// <param name="Health">Levels of his lesson in health.</param>
public sealed record GoalArmy(int Spears, int Archers, int Heavies, int Damage, int Health, int Militia, int Ballista)
{
    /// <param name="island">Number of the island, from 1. After the last victory among the goals, all goals count.</param>
    public static GoalArmy Before(int island, GameConfig config)
    {
        int victories = 0;
        var goals = config.GetMissionsData().MissionsDatas
            .TakeWhile(goal => goal.MissionType != MissionWinBattleXTimes.Kind || ++victories < island).ToList();
        return new GoalArmy(LevelOf("BuildingSquad1"), LevelOf("BuildingSquad2"), LevelOf("BuildingSquad3"), Learnt(EUpgradeSequenceType.Damage),
            Learnt(EUpgradeSequenceType.Health), LevelOf("BuildingMilitia"), LevelOf("BuildingBallista"));

        // A goal that has the building built names no level.
        int LevelOf(string subject)
            => goals.Where(goal => goal.ParamX == subject).Select(static goal => int.TryParse(goal.ParamY, out int level) ? level : 1).DefaultIfEmpty().Max();

        // Goals count the levels of lessons from 1.
        int Learnt(EUpgradeSequenceType lesson) => Math.Max(0, LevelOf($"{lesson}") - 1);
    }

    /// <summary>Returns the army as it sails.</summary>
    public List<ArmyTransferVo> Embark()
    {
        return [.. Muster("BuildingSquad1", Spears), .. Muster("BuildingSquad2", Archers), .. Muster("BuildingSquad3", Heavies),
            .. Load("BuildingMilitia", Militia), .. Load("BuildingBallista", Ballista)];

        static IEnumerable<ArmyTransferVo> Muster(string barracks, int level)
        {
            if (level == 0)
                yield break;
            var men = Barracks.Squads[barracks][level - 1];
            yield return new ArmyTransferVo { BuildingId = barracks, SquadIndex = level - 1, Characters = [.. Enumerable.Repeat(men.Character, men.MaxUnits)] };
        }

        static IEnumerable<ArmyTransferVo> Load(string building, int level)
            => level == 0 ? [] : [new ArmyTransferVo { BuildingId = building, Level = level }];
    }

    /// <summary>Returns the army with each squad one level lower. An existing squad keeps at least level 1.</summary>
    public GoalArmy Weaker() => this with
    {
        Spears = LevelBelow(Spears), Archers = LevelBelow(Archers), Heavies = LevelBelow(Heavies),
    };

    public override string ToString() => $"{Spears}/{Archers}/{Heavies} + {Damage}/{Health}";

    private static int LevelBelow(int level) => level > 1 ? level - 1 : level;
}
