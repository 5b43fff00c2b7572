using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Goods.Customers;
using Keepshore.Game.Goods.Trade;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Bench;

/// <summary>
/// Measures a step of the home island when everything is built, with forty workers and customers and all soldiers, and with four times as many of both.
/// </summary>
internal static class LateGame
{
    /// <summary>Number of workers and customers in the first measurement.</summary>
    private const int People = 40;

    /// <summary>Factor for the people and soldiers in the second measurement.</summary>
    private const int SecondFactor = 4;

    public static void Measure()
    {
        using var game = PreparedGame.LateGame.Begin(new MemoryFileStore());
        foreach (int times in (ReadOnlySpan<int>)[1, SecondFactor])
        {
            Invite(game, times);
            // Waits until the runtime has optimized the code and everybody is walking.
            game.Player.Wait(60);
            Measure(game);
        }
        Console.WriteLine(string.Join("\n", game.Faults));
    }

    /// <summary>Adds customers until there are enough people, and copies of each soldier.</summary>
    private static void Invite(WindowlessGame game, int times)
    {
        var (services, house) = (game.Application.Services, game.Loop.Scene.FindAll<OcProductionTraderBot>()[0].Object);
        var (characters, config, tents) = (services.Get<ICharactersController>(), services.Get<GameConfig>(), game.Loop.Scene.FindAll<OcTradeTent>());
        for (int i = characters.Bots.Count; i < People * times; i++)
            characters.SpawnCharacterBot("Villager", house, customer => customer!.Entity.CharacterTrader.Data.SetData(house, tents));
        foreach (var soldier in characters.Players.Where(static soldier => !soldier.IsMainPlayer).ToList())
        {
            for (int i = 1; i < times; i++)
                characters.AddCharacterInLogic(game.Loop.Scene.Add(config.GetCharactersTemplateById(soldier.CharacterDataId)!.Make()),
                    soldier.Transform.Position, spendResources: false);
        }
        game.Player.WaitUntil(() => characters.Bots.Count >= People * times, "all customers");
    }

    private static void Measure(WindowlessGame game)
    {
        GC.Collect();
        var steps = new Timing(18000, game.Loop.Step);
        var characters = game.Application.Services.Get<ICharactersController>();
        Console.WriteLine($"A step with {characters.Bots.Count} workers and customers and {characters.Players.Count - 1} soldiers: median "
            + $"{steps.ExceededBy(.5):0.00} ms, 99.9th percentile {steps.ExceededBy(.001):0.00} ms, {steps.Bytes} bytes; an hour {steps.Average * 216:0} s");
    }
}
