/*
 * Stages a fight without a window and prints what a simulation step costs, then what a drawn frame
 * costs if a display is there. The private Measure runs once for each army size, in a new game: it
 * travels to an island, lines up both sides, adds towers, and lets the battle run before the
 * timing begins. MeasureFrames receives that same game, so its frames show the battle as the timed
 * steps left it.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Windows;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Playtest.Harness;

namespace Keepshore.Bench;

/// <summary>
/// Measures a step, and with a display also a frame, while two sides fight on an island with towers that shoot. Nobody dies, so that the load stays the
/// same.
/// </summary>
internal static class Battle
{
    private static readonly string[] Soldiers = ["SoldierSword", "SoldierSpear", "HeavyMace", "ArcherHunter", "ArcherRanger"];

    private static readonly string[] Raiders = ["RaiderClub", "RaiderAxe", "RaiderShield", "RaiderBow", "RaiderBrute"];

    /// <summary>
    /// Gives 8 towers for 60 fighters and 16 for 120, so that the towers' share of the load grows
    /// with the armies.
    /// </summary>
    private const float TowersPerFighter = 8 / 60f;

    public static void Measure()
    {
        foreach (int fighters in (ReadOnlySpan<int>)[60, 120])
            Measure(fighters);
    }

    private static void Measure(int fighters)
    {
        using var game = new WindowlessGame(new MemoryFileStore());
        game.ArriveHome();
        game.Scenes.LoadTravelLevel(0);
        game.Player.WaitUntil(() => game.Scenes.IsTravelLevel && game.Loop.Input.HasStick, "an island");
        // Each pass adds one fighter to each side, so 60 fighters take 30 passes, with six of each
        // of the five kinds per side.
        for (int i = 0; i < fighters / 2; i++)
        {
            Add(Soldiers[i % Soldiers.Length], i, -22, 1);
            Add(Raiders[i % Raiders.Length], i, -12, -1);
        }
        var look = RaiderHomes.Watchtower(Palette.Rock);
        for (int i = 0; i < fighters * TowersPerFighter; i++)
        {
            var tower = EnemyBuildings.Tower($"tower-{i}", look, health: 1e6f, damage: 5);
            // Rows of eight, centred on x = 0: tower 0 stands at x = -14, tower 7 at 14, and tower
            // 8 begins the next row at z = -12.
            tower.Transform.Position = new Vector3((i % 8 - 3.5f) * 4, 0, -9 - i / 8 * 3);
            game.Loop.Scene.Add(tower);
        }
        game.Application.Services.Get<ICharactersController>().PlayerMain!.SetUpgradeSequenceType(EUpgradeSequenceType.Health, 1e6f);
        // Waits until the runtime has optimized the code and the sides have met.
        game.Player.Wait(40);
        var steps = new Timing(1800, game.Loop.Step);
        var characters = game.Application.Services.Get<ICharactersController>();
        // Counted after the timed steps, so it tells who has a target at their end. Players holds
        // the hero too.
        int fighting = characters.Players.Concat(characters.Enemies).Count(static fighter => fighter.Blackboard.Target.Present is not null);
        Console.WriteLine($"A step with {fighters} fighters, {fighting} of whom fight, and {game.Loop.Scene.FindAll<BulletArrow>().Count} arrows in "
            + $"the air: {steps.Average:0.00} ms on average, 99th percentile {steps.ExceededBy(.01):0.00} ms, {steps.Bytes} bytes");
        if (Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 })
            MeasureFrames(game);

        void Add(string id, int i, float z, int direction)
        {
            // Further ranks stand behind the first, away from the other side: soldier 14 gets x =
            // (2 - 6) * 1.2 = -4.8 and z = -22 - 1.3 = -23.3.
            const int Rank = 12;
            var fighter = game.Loop.Scene.Add(game.Application.Services.Get<GameConfig>().GetCharactersTemplateById(id)!.Make());
            game.Application.Services.Get<ICharactersController>()
                .AddCharacterInLogic(fighter, new Vector3((i % Rank - Rank / 2) * 1.2f, 0, z - direction * (i / Rank) * 1.3f), spendResources: false);
            fighter.SetUpgradeSequenceType(EUpgradeSequenceType.Health, 1e6f);
        }
    }

    private static void MeasureFrames(WindowlessGame game)
    {
        const int Frames = 200;
        // These are disposed in reverse order, so the game window goes before the native window
        // and the fonts that it uses.
        using var fonts = new Fonts();
        using var native = new NativeWindow(new WindowOptions("Battle", 1280, 720, IsScripted: true));
        using var window = new GameWindow(game.Loop, native, fonts);
        // The first frames create textures and shaders.
        _ = new Timing(Frames / 2, window.DrawFrame);
        var frames = new Timing(Frames, window.DrawFrame);
        int bars = game.Loop.Scene.FindAll<HealthBarView>().Count;
        Console.WriteLine($"A frame of it with {bars} health bars: median {frames.ExceededBy(.5):0.0} ms, 99th percentile {frames.ExceededBy(.01):0.0} ms");
    }
}
