using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy;
using Keepshore.Game.Monetization;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>What every zone needs in which something is paid.</summary>
/// <param name="SpeedUp">Without it no wait can be shortened.</param>
public sealed record ZoneServices(
    SignalBus Signals,
    ICharactersController Characters,
    ICurrencyController Purse,
    GameConfig GameConfig,
    ISceneController Scenes,
    Clock Clock,
    Lifetime Lifetime,
    IUiTimerSpeedUpPopupViewPresenter? SpeedUp = null);
