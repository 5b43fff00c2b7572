using Keepshore.Engine.Storage;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Save;
using Keepshore.Playtest.Harness;

namespace Keepshore.UnderFire;

/// <summary>
/// Simulates a player who keeps buying and often switches to another window. Reports the last purchase in the loaded save and in each save that it
/// writes.
/// </summary>
internal sealed class Play : IFileStore
{
    private const int StepsBetweenPurchases = 10;

    /// <summary>Number of purchases added to a save that has none.</summary>
    private const int OldPurchases = 3000;

    /// <summary>Number of purchases in a phase. In every other phase, the player switches to another window after each purchase.</summary>
    private const int PurchasesInPhase = 30;

    private readonly IFileStore _files;
    private readonly WindowlessGame _game;
    private int _lastPurchase = -1;

    /// <summary>The last purchase in the file that is being written.</summary>
    private int _purchaseInFile = -1;

    public Play(IFileStore files, int seed)
    {
        _files = files;
        _game = new WindowlessGame(this, seed, Step);
    }

    public void Run()
    {
        _game.ArriveHome();
        var purchases = _game.Save.PurchaseTransactionsId;
        // Many old purchases make a large file that takes longer to write.
        if (purchases.Count == 0)
            purchases.AddRange(Enumerable.Repeat("0", OldPurchases));
        if (_game.PlayClock < _game.Save.NoAdsOffer.LastUsedTime)
            throw new InvalidOperationException($"The play clock went back from {_game.Save.NoAdsOffer.LastUsedTime} to {_game.PlayClock}");
        _lastPurchase = int.Parse(purchases[^1]);
        Console.WriteLine($"{Trial.Loaded} {_lastPurchase}");
        while (true)
            _game.Player.WalkTo(_game.Loop.Random.Next(-12, 12), -20);
    }

    public IReadOnlyList<string> Names => _files.Names;

    public IFileStore Folder(string name) => _files.Folder(name);

    public bool Exists(string name) => _files.Exists(name);

    public byte[] Read(string name) => _files.Read(name);

    public void Write(string name, byte[] bytes) => _files.Write(name, bytes);

    public void Append(string name, byte[] bytes) => _files.Append(name, bytes);

    public void Rename(string name, string newName)
    {
        _files.Rename(name, newName);
        if (newName == GameDataDao.FileName && _purchaseInFile >= 0)
            Console.WriteLine($"{Trial.Written} {_purchaseInFile}");
    }

    public void Delete(string name) => _files.Delete(name);

    public Task Begin(Action work)
    {
        int purchase = _lastPurchase;
        return _files.Begin(() =>
        {
            _purchaseInFile = purchase;
            work();
        });
    }

    private void Step()
    {
        _game.Loop.Step();
        if (_lastPurchase < 0 || _game.Loop.Clock.Step % StepsBetweenPurchases != 0)
            return;
        _game.Save.PurchaseTransactionsId[^1] = $"{++_lastPurchase}";
        // The game itself doesn't use this field, so it can keep the play clock.
        _game.Save.NoAdsOffer.LastUsedTime = _game.PlayClock;
        _game.Fire(new SignalSaveGame());
        // Alternates between writes during play and writes when the focus is lost.
        if (_lastPurchase % (2 * PurchasesInPhase) < PurchasesInPhase)
            _game.LookAway();
    }
}
