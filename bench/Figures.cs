/*
 * Prints a series of independent measurements to the console, each with its own setup. Print runs
 * them in turn: saving and loading on a real disk, a set of entity systems, the building of each
 * travel island, and steps of a whole game at home. PrintSteps ends by handing its loop to
 * PrintCanvases, which therefore measures the home with its buildings raised. Most measurements
 * take time and allocated bytes before and after a run and divide by the number of repetitions;
 * the bytes are those of the current thread alone.
 */
using System.Diagnostics;
using Keepshore.Content;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;

namespace Keepshore.Bench;

/// <summary>Measures the save of a late game, simple entity systems, the making of the islands, a step at home, and the canvases of a frame.</summary>
internal static class Figures
{
    /// <summary>
    /// Repetitions of each save and each load, of which only the fastest counts.
    /// </summary>
    private const int Rounds = 200;

    public static void Print()
    {
        PrintSave();
        PrintEntities();
        PrintIslands();
        PrintSteps();
    }

    private static void PrintSave()
    {
        string folder = Directory.CreateTempSubdirectory("keepshore").FullName;
        // Without migrations and with a store in a temporary folder, the times cover the
        // conversion and the disk, and no save of a player is touched.
        var dao = new GameDataDao(new DiskFileStore(folder), new GameDataConverter(), new GameDataMigration([]),
            new AppVersionService(new PlatformFacts("0.1.0")), new Log());
        var late = MakeLateSave();
        // Has to come before the loading, which reads the file that this writes, as does the size
        // in the next message.
        Console.WriteLine($"Write a late game's save: {MeasureBest(() => dao.SaveImmediate(late)):0.00} ms");
        Console.WriteLine($"Load it: {MeasureBest(() => dao.Load()):0.00} ms for {new FileInfo(Path.Combine(folder, GameDataDao.FileName)).Length / 1024} KB");
        Directory.Delete(folder, recursive: true);
    }

    private static void PrintEntities()
    {
        const int Steps = 1000;
        // More than the game has.
        const int Systems = 78;
        var buffs = new Contexts().Buff;
        var systems = new Feature("Stand-ins");
        for (int i = 0; i < Systems; i++)
            systems.Add(new StandIn(buffs));
        // All systems share this context, so each step makes 78 × 1,000 visits to entities.
        for (int i = 0; i < 1000; i++)
            buffs.CreateEntity().ReplaceDuration(i);
        // One update outside the measurement, so that the work of the first pass isn't counted.
        systems.Update();
        long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Steps; i++)
            systems.Update();
        Console.WriteLine($"A step of {Systems} systems with 1,000 entities: {Stopwatch.GetElapsedTime(start).TotalMilliseconds / Steps:0.00} ms, "
            + $"{(GC.GetAllocatedBytesForCurrentThread() - bytes) / Steps} bytes");
    }

    /// <summary>Makes each island twice, since its ground is made only once.</summary>
    private static void PrintIslands()
    {
        var assets = new AssetStore();
        ContentAssets.AddTo(assets);
        foreach (string name in assets.NamesIn(LevelSwitch.Folder).Where(SceneNames.IsTravel))
        {
            // The tuple is evaluated from left to right, so the clock starts only after the asset
            // has been fetched.
            var (island, start) = (assets.Require<ILevel>($"{LevelSwitch.Folder}/{name}"), Stopwatch.GetTimestamp());
            island.Make();
            double first = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            start = Stopwatch.GetTimestamp();
            island.Make();
            Console.WriteLine($"Build {name}: {first:0} ms, the second time {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");
        }
    }

    private static void PrintSteps()
    {
        using var game = new WindowlessGame(new MemoryFileStore());
        game.ArriveHome();
        // Waits until the runtime has optimized the code.
        game.Player.Wait(100);
        // The argument is game time; Print finds out how many steps it took.
        Print("standing", () => game.Player.Wait(10));
        Print("walking", () => game.Player.HoldKeys(4, Key.D));
        // Inactive buildings are included, so that those not yet standing add to the load too. The
        // wait after the loop lets the changes settle before the next measurement.
        foreach (var building in game.Loop.Scene.FindAll<BuildingView>(alsoInactive: true))
            building.LevelUp(3);
        game.Player.Wait(60);
        Print("with everything built", () => game.Player.Wait(10));
        PrintCanvases(game.Loop);

        void Print(string what, Action play)
        {
            // The loop's own step counter supplies the divisor, since an action lasts for a time
            // and not for a number of steps. If it advances by 600 while 300 ms pass, a step took
            // 0.50 ms. The action has to advance the game by at least one step, or the division of
            // the bytes fails.
            long step = game.Loop.Clock.Step, bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            play();
            long steps = game.Loop.Clock.Step - step;
            Console.WriteLine($"A step at home, {what}: {Stopwatch.GetElapsedTime(start).TotalMilliseconds / steps:0.00} ms, "
                + $"{(GC.GetAllocatedBytesForCurrentThread() - bytes) / steps} bytes");
        }
    }

    /// <summary>Measures the layout and painting of the canvases, but not the drawing, which needs a window.</summary>
    private static void PrintCanvases(GameLoop loop)
    {
        const int Frames = 1000;
        // There may be fewer than ten counters, so the message takes its number from the list.
        var numbers = loop.Scene.FindAll<UiResourceItemView>().Select(static counter => counter.textAmount).Take(10).ToList();
        // Two ready strings take turns, 1.2K in even frames and 1.3K in odd ones, so that the text
        // differs from the frame before and no formatting is counted.
        string[] texts = ["1.2K", "1.3K"];
        Print("resting", static _ => { });
        Print($"{numbers.Count} numbers changing", frame => numbers.ForEach(number => number.Text = texts[frame % 2]));

        void Print(string what, Action<int> change)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            for (int i = 0; i < Frames; i++)
            {
                // The change comes before the painting, so that its cost falls into the same
                // frame. The resting run does nothing here and shows the cost without changes.
                change(i);
                loop.Canvases.Paint();
            }
            Console.WriteLine($"The canvases of a frame, {what}: {Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames:0.000} ms, "
                + $"{(GC.GetAllocatedBytesForCurrentThread() - bytes) / Frames} bytes");
        }
    }

    /// <summary>Makes a save with 60 buildings and 2,000 records.</summary>
    private static GameDataVo MakeLateSave()
    {
        var save = new GameDataVo();
        var level = save.LevelVo;
        for (int i = 0; i < 60; i++)
            level.BuildingVo.Add(Id(i), new BuildingVo { Level = i % 5 });
        // Each pass adds one record to each of four collections, which makes 500 × 4 = 2,000. The
        // contents depend on i alone, so each run writes the same amount.
        for (int i = 0; i < 500; i++)
        {
            level.CollectedResourceDestroyed.Add(Id(i));
            level.UpgradeZoneAccumulated.Add(Id(i), new() { ["Wood"] = i, ["Stone"] = i });
            level.BuildingsBuildProcessStart.Add(Id(i), new DateTime(2026, 1, 1));
            level.CollectionStockZone.Add(Id(i), [new CurrencyAmount(new CurrencyData { Id = "Wood" }, i)]);
        }
        return save;

        // Puts the number into the first part of the identifier, so 10 begins with 0000000a.
        // Different numbers give different keys, which Add requires within a dictionary.
        static string Id(int i) => new Guid(i, 0, 0, new byte[8]).ToString();
    }

    /// <summary>
    /// Takes the minimum because disturbances and first-time compilation only add time: of 9.0, 2.4
    /// and 3.1 ms it returns 2.4.
    /// </summary>
    private static double MeasureBest(Action action)
    {
        double best = double.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            long start = Stopwatch.GetTimestamp();
            action();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return best;
    }

    /// <summary>Iterates all entities and changes some, like a busy system.</summary>
    private sealed class StandIn(BuffContext buffs) : IUpdateSystem
    {
        private readonly Group<BuffEntity> _group = buffs.GetGroup(BuffMatcher.Duration);
        /// <summary>
        /// Counts the updates, which shifts the choice of entities from step to step. The systems
        /// are updated together, so their counts agree and they change the same entities in a step.
        /// </summary>
        private int _turn;

        public void Update()
        {
            _turn++;
            foreach (var entity in _group)
            {
                // Picks about one entity in a hundred: the one with index 37 changes in turn 63
                // and again in turn 163. It keeps a duration, so it still belongs to the group.
                if ((entity.CreationIndex + _turn) % 100 == 0)
                    entity.ReplaceDuration(_turn);
            }
        }
    }
}
