using Keepshore.Content.Levels.Islands;
using Keepshore.Engine.Composition;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>A simulated player who sails to the next island only for the crates there, and leaves again.</summary>
/// <param name="services">Returns the services of the current level.</param>
public sealed class Raider(ScriptedPlayer player, Func<IServices> services)
{
    /// <summary>Maximum time at one place, in seconds.</summary>
    private const float MaxStay = 60;

    private readonly Captain _captain = new(player, services);

    /// <summary>What the last journey to each island was worth, in coins per minute.</summary>
    private readonly Dictionary<int, double> _worths = [];

    private CharacterView? Hero => services().Get<ICharactersController>().PlayerMain;
    private bool IsOver => services().Get<IBattleController>().Outcome != BattleOutcome.Open;

    /// <summary>
    /// Sails for something that the player lacks, if that is worth more than his work. He tries what he doesn't know yet if he expects nearly as much.
    /// </summary>
    /// <param name="missing">What the player lacks for his next purchase.</param>
    /// <param name="income">His best income from trade so far, in coins per minute.</param>
    /// <returns>False when he stays at home.</returns>
    public bool TrySail(IReadOnlyList<CurrencyAmount> missing, double income)
    {
        const double Hope = 1.25;
        // Work brings more than coins: he has to gather most of what he sells, and workers fill the piles in the meantime.
        const double GoodsFromWork = 1.5;
        var plan = FindPlan();
        double work = GoodsFromWork * Math.Max(income, services().Get<IRewardProvider>().GetMultiple(GameConfig.REGULAR_COINS, 1));
        if (!missing.Any(price => price.Id == plan.Goods.Currency) || _worths.GetValueOrDefault(_captain.Island, Hope * Expect(plan)) < work)
            return false;
        var (island, before, start) = (_captain.Island, CountWealth(), player.Loop.Clock.Realtime);
        BreakCrates();
        _worths[island] = (CountWealth() - before) * 60 / (player.Loop.Clock.Realtime - start);
        return true;
    }

    /// <summary>Runs past the raiders and breaks all crates.</summary>
    public void BreakCrates()
    {
        _captain.Sail();
        foreach (var crate in player.Loop.Scene.FindAll<OcBuildingTarget>().Where(static target => target.Object.Name == "CrateGoods")
            .OrderBy(static crate => crate.Transform.Position.Z).ToArray())
        {
            double end = player.Loop.Clock.Realtime + MaxStay;
            while (!crate.IsGone && !crate.HasFallen && !IsOver && player.Loop.Clock.Realtime < end)
            {
                if (Hero is { IsDeath: false } hero)
                    player.WalkTo(crate.Transform.Position, near: crate.AttackDistanceOffset + 1.8f, shouldStop: () => hero.IsGone || hero.IsDeath || IsOver);
                player.Wait(.2f);
            }
        }
        _captain.GiveUp();
    }

    private IslandPlan FindPlan()
    {
        string scene = services().Get<GameConfig>().GetIslandsTableData().SceneOrder[_captain.Island - 1];
        return IslandPlans.All.First(plan => plan.Scene == scene);
    }

    /// <summary>Returns the expected worth of all crates, in coins per minute.</summary>
    private double Expect(IslandPlan plan)
    {
        // The way there and back, and the way from one camp to the next, in seconds.
        const double Journey = 20, Walk = 3;
        double blows = plan.HutHealth / Hero!.DamageCharacters * Hero.CharacterData.AttackSpeed;
        return plan.Camps.Length * plan.Goods.Amount * PriceOf(plan.Goods.Currency) * 60 / (Journey + plan.Camps.Length * (Walk + blows));
    }

    /// <summary>Returns the worth of everything in the purse, in coins.</summary>
    private long CountWealth() => services().Get<ICurrencyController>().Currencies.Sum(good => good.Value * PriceOf(good.Key));

    private long PriceOf(string good) => services().Get<GameConfig>().GetCurrenciesData().GetDataById(good)?.BasePrice ?? 0;
}
