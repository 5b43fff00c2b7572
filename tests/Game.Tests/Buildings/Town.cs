using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Levels;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>The home island of a new game, with helpers to play it.</summary>
internal sealed class Town : IDisposable
{
    /// <summary>Starts with enough coins for everything that is not under test.</summary>
    public Town()
    {
        Arrive();
        Give("RegularCoins", 1200);
    }

    public GameFixture Game { get; } = new();

    public BuildingView this[string id] => Game.Building(id);

    public GameConfig Config => Game.Get<GameConfig>();

    public long GetAmount(string currency) => Game.GetAmount(currency);

    public void Give(string currency, long amount) => Game.Give(currency, amount);

    public void TakeAll(string currency) => Game.Get<ICurrencyController>().SpendCurrency(Game.MakeAmount(currency, GetAmount(currency)));

    public TriggerZone BuildZone(string id) => this[id].Entity.BuildTrigger.Data.BuildTriggerZone;

    public TriggerZone UpgradeZone(string id) => this[id].Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;

    /// <summary>Waits until the zone is open, then walks the hero into it.</summary>
    public void StopIn(TriggerZone zone)
    {
        Game.StepUntil(() => zone.Object.IsActiveInScene && Game.Loop.Director.IsIdle, $"the zone of {zone.Object.Parent!.Name}");
        Game.WalkTo(zone.Transform.Position);
    }

    /// <summary>Pays for a building, and waits until it is built and its page is closed.</summary>
    public void Build(string id)
    {
        foreach (var price in this[id].BuildingData.PricesBuild)
            Give(price.Id, price.Amount);
        StopIn(BuildZone(id));
        Game.StepUntil(() => this[id].Level == 1 && !this[id].Entity.BuildingInfo.Data.IsShowInfo, id);
    }

    /// <summary>Walks the hero to a place without a mark.</summary>
    public void StepAside() => Game.WalkTo(0, -14);

    /// <summary>Closes the program and continues the game.</summary>
    public void Restart()
    {
        Game.Restart();
        Arrive();
    }

    public void AssertShown(bool expected, TriggerZone zone) => Assert.Equal(expected, zone.Object.IsActiveInScene);

    public void Dispose() => Game.Dispose();

    /// <summary>Arrives at home, and from then on takes the reward of each new level of the player.</summary>
    private void Arrive()
    {
        Game.Arrive();
        var window = Game.Get<UiLevelUpView>();
        window.OnShow.Subscribe(_ => Game.Loop.Tweens.RealDelay(1, window.buttonContinue.Click));
    }
}
