using System.Diagnostics;
using Keepshore.Engine.Storage;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Playtest.Harness;
using R3;

namespace Keepshore.UnderFire;

/// <summary>Kills a game after gems have been paid for and before they are saved.</summary>
public static class CutPurchase
{
    internal const string Name = "purchase";

    private const string Paid = "Paid";

    /// <returns>The player's gems after each of the next starts.</returns>
    /// <exception cref="InvalidOperationException">The game ended before the purchase.</exception>
    public static IReadOnlyList<long> Run(int starts)
    {
        string folder = Directory.CreateTempSubdirectory("keepshore").FullName;
        try
        {
            Kill(folder);
            return [.. Enumerable.Range(0, starts).Select(_ => CountGems(folder))];
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Runs in the process that is killed. Stops there while the gems are in the purse but not in the save.</summary>
    internal static void Buy(string folder)
    {
        var game = new WindowlessGame(new DiskFileStore(folder));
        game.ArriveHome();
        var services = game.Application.Services;
        services.Get<ICurrencyController>().OnCurrencyAdd.Subscribe(static _ =>
        {
            Console.WriteLine(Paid);
            Console.ReadLine();
        });
        services.Get<IPurchaseController>().Purchase("pack_gem_small");
    }

    private static void Kill(string folder)
    {
        var info = Trial.Describe(folder, Name);
        info.RedirectStandardInput = true;
        using var game = Process.Start(info)!;
        string? output = game.StandardOutput.ReadLine();
        game.Kill();
        game.WaitForExit();
        if (output != Paid)
            throw new InvalidOperationException($"The game ended before the purchase: {output}");
    }

    private static long CountGems(string folder)
    {
        using var game = new WindowlessGame(new DiskFileStore(folder));
        game.ArriveHome();
        game.Player.Wait(.5f);
        return game.Application.Services.Get<ICurrencyController>().GetAmount("Gem");
    }
}
