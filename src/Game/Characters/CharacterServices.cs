using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Economy;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Inventory;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Characters;

/// <summary>All that a character needs of the game around it.</summary>
public sealed class CharacterServices(
    SignalBus signals, IServices container, GameContext game, GameConfig config, ISceneController scenes, ICurrencyController currency, IInputProvider input,
    PoolController pool, IGameDataLoadController save, LootShow loot, IInventoryItemsProvider inventory, IUpgradeSequenceController upgrades,
    AttributeContext attributes, Control control, CharactersHelper helper, NavigationSystem navigation, TweenSystem tweens, Clock clock, Random random, Log log)
{
    public SignalBus Signals => signals;

    public IServices Container => container;

    public GameContext Game => game;

    public GameConfig Config => config;

    public ISceneController Scenes => scenes;

    public ICurrencyController Currency => currency;

    public IInputProvider Input => input;

    public PoolController Pool => pool;

    public GameDataVo Save => save.CurrentGameData.GameDataVo;

    public LootShow Loot => loot;

    public IInventoryItemsProvider Inventory => inventory;

    public IUpgradeSequenceController Upgrades => upgrades;

    public AttributeContext Attributes => attributes;

    public Control Control => control;

    public CharactersHelper Helper => helper;

    public NavigationSystem Navigation => navigation;

    public TweenSystem Tweens => tweens;

    public Clock Clock => clock;

    public Random Random => random;

    public Log Log => log;
}
