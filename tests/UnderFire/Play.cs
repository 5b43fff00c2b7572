using Keepshore.Content;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Scripts;
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Composition;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Signals;

namespace Keepshore.UnderFire;

/// <summary>The game without a window, played by somebody who buys something all the time and often looks away. It tells which purchase its save held at first and which ones were written.</summary>
internal sealed class Play : IFileStore
{
    private const int StepsBetweenPurchases = 10;
    private const int LongAgo = 3000;

    private readonly IFileStore _files;
    private readonly GameLoop _loop;
    private readonly Application _application;
    private readonly ScriptedPlayer _player;
    private int _purchase = -1;

    public Play(IFileStore files, int seed)
    {
        _files = files;
        _loop = new GameLoop(seed: seed);
        var assets = new AssetStore();
        ContentShelf.AddTo(assets);
        _application = GameStart.Compose(_loop, assets, new PlatformFacts("0.1.0"), this, TableFolder.Shipped);
        _player = new ScriptedPlayer(_loop, CharactersHelper.MainPlayerTag, Step);
    }

    private GameDataVo Save => _application.Project.Get<IGameDataLoadController>().CurrentGameData.GameDataVo;

    public void Run()
    {
        _player.Until(() => _application.Services.Get<ISceneController>().GetLastLevelName == SceneNames.Home && _loop.Input.HasStick, "the home island");
        // Many old purchases make a file that takes its time.
        if (Save.PurchaseTransactionsId!.Count == 0)
            Save.PurchaseTransactionsId.AddRange(Enumerable.Repeat("0", LongAgo));
        _purchase = int.Parse(Save.PurchaseTransactionsId[^1]);
        Console.WriteLine($"{Trial.Loaded} {_purchase}");
        while (true)
            _player.WalkTo(_loop.Random.Next(-12, 12), -20);
    }

    public bool Exists(string name) => _files.Exists(name);

    public byte[] Read(string name) => _files.Read(name);

    public void Write(string name, byte[] bytes) => _files.Write(name, bytes);

    public void Append(string name, byte[] bytes) => _files.Append(name, bytes);

    public void Rename(string name, string newName)
    {
        _files.Rename(name, newName);
        if (newName == GameDataDao.FileName && _purchase >= 0)
            Console.WriteLine($"{Trial.Written} {_purchase}");
    }

    public void Delete(string name) => _files.Delete(name);

    private void Step()
    {
        _loop.Step();
        if (_purchase < 0 || _loop.Clock.Step % StepsBetweenPurchases != 0)
            return;
        Save.PurchaseTransactionsId![^1] = $"{++_purchase}";
        _application.Services.Get<SignalBus>().Fire(new SignalSaveGame());
        _application.SetFocus(false);
        _application.SetFocus(true);
    }
}
