using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>The ring at the hero's feet, the plates and what happens agree, wherever the hero stands near a mark.</summary>
public sealed class MarkGridTests : IDisposable
{
    /// <summary>Distance between two places of the grid, and from its middle to its edge, in metres.</summary>
    private const float Gap = .7f, Reach = 2.8f;

    /// <summary>More than the pause of any mark in the town, and the time for a tree beside it, which comes first, in seconds.</summary>
    private const float Patience = 4;

    private readonly GameFixture _game = new(stage: PreparedGame.SecondChapter);
    private TriggerZone _mark = null!;
    private List<TriggerZone> _marks = [];

    private Stock Pile => _game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data.Stock;
    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;

    [Theory]
    [MemberData(nameof(StanceTests.Marks), MemberType = typeof(StanceTests))]
    public void TheRingIsGoldenExactlyWhereAMarkActs(string kind, Func<GameFixture, TriggerZone> find)
    {
        Arrive(find);
        var (served, faults) = (0, new List<string>());
        for (float x = -Reach; x <= Reach; x += Gap)
        {
            for (float z = -Reach; z <= Reach; z += Gap)
            {
                var (isGolden, isExplained, acts) = Stand(_mark.Transform.Position + new Vector3(x, 0, z));
                served += acts ? 1 : 0;
                if (acts != isGolden || _mark.Use == ZoneUse.Costs && acts != isExplained)
                    faults.Add($"{x:0.0} {z:0.0}: golden {isGolden}, explained {isExplained}, acts {acts}");
                GoOn();
            }
        }
        Assert.True(faults.Count == 0, $"{kind}:\n{string.Join('\n', faults)}");
        Assert.InRange(served, 9, 70);
    }

    /// <summary>The player sees on his way where he could stop, without a flicker.</summary>
    [Theory]
    [InlineData("upgrade")]
    [InlineData("pile")]
    public void TheRingSaysTheSameWhileTheHeroWalks(string kind)
    {
        Arrive(StanceTests.Marks.First(mark => mark.Data.Item1 == kind).Data.Item2);
        Supply();
        _game.Get<HeroStance>().Put(_mark.Transform.Position - new Vector3(3.5f, 0, 0));
        _game.Step(2);
        var way = new List<(Vector3 Place, bool IsGolden)>();
        _game.Loop.Input.Frame.SetKey(Key.Right, true);
        while (_game.Hero.X < _mark.Transform.Position.X + 3)
        {
            // The ring follows the place where the step began.
            var place = _game.Hero;
            _game.Step();
            way.Add((place, Hero.WillBeServed));
        }
        _game.Loop.Input.Frame.SetKey(Key.Right, false);
        Assert.InRange(way.Zip(way.Skip(1)).Count(static steps => steps.First.IsGolden != steps.Second.IsGolden), 1, 2);
        Assert.All(way.Where(static (_, i) => i % 3 == 0), step =>
        {
            Supply();
            _game.Get<HeroStance>().Put(step.Place);
            _game.Step(2);
            Assert.Equal(step.IsGolden, Hero.WillBeServed);
        });
    }

    /// <summary>It lies under the hero's feet as soon as the house is finished.</summary>
    [Fact]
    public void TheNextPriceExplainsItselfAndWaitsUntilTheHeroComesAgain()
    {
        using var game = new GameFixture();
        game.Arrive();
        var house = game.Building("BuildingHouse1");
        game.Set(("Wood", 500), ("RegularCoins", 500));
        game.WalkTo(house.Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position);
        game.StepUntil(() => house.Level == 1, "the house");
        var (next, hero) = (house.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!, game.Get<ICharactersController>().PlayerMain!);
        game.StepUntil(() => IsExplained(next), "the next price");
        game.Wait(4);
        var expected = (IsExplained: true, WillBeServed: false, Coins: 500L);
        Assert.Equal(expected, (IsExplained(next), hero.WillBeServed, game.GetAmount("RegularCoins")));
        game.WalkTo(next.Transform.Position + Vector3.UnitX);
        game.Wait(1);
        Assert.Equal(expected with { WillBeServed = true }, (IsExplained(next), hero.WillBeServed, game.GetAmount("RegularCoins")));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Lets the hero stand somewhere with money and goods, until a mark does something for him or he loses patience.</summary>
    private (bool IsGolden, bool IsExplained, bool Acts) Stand(Vector3 place)
    {
        Supply();
        var pile = Pile;
        var (isGolden, acts, goods) = (false, false, pile.Total);
        _game.Get<HeroStance>().Put(place);
        using var spending = _game.Get<ICurrencyController>().OnCurrencySpend.Subscribe(_ => acts = true);
        using var opening = _marks.Where(static mark => mark.Use == ZoneUse.Opens).Select(static mark => mark.OnActivate).Merge().Subscribe(_ => acts = true);
        for (float time = 0; time < Patience && !acts; time += .1f)
        {
            _game.Wait(.1f);
            isGolden |= Hero.WillBeServed;
            acts |= pile.Total < goods;
            goods = pile.Total;
        }
        return (isGolden, IsExplained(_mark), acts);
    }

    /// <summary>Gives the hero what any mark may ask for, the woodcutter something to give, and stalls and machines room.</summary>
    private void Supply()
    {
        _game.Set(("RegularCoins", 5000), ("Wood", 5000), ("Planks", 5000), ("Stone", 5000));
        Pile.Receive("Wood", 5);
        if (_mark.Object.Get<StockIntake>() is not { } intake)
            return;
        foreach (string good in intake.Goods)
            intake.Stock.Take(good, intake.Stock[good]);
    }

    private static bool IsExplained(TriggerZone mark) => mark.Object.FindAll<BuildingSign>().Exists(static sign => sign.IsSeen);

    /// <summary>Closes what has opened, and lets what is in the air arrive.</summary>
    private void GoOn()
    {
        for (int i = 0; i < 5 && _game.Loop.Canvases.FocusHolder is not null; i++)
        {
            _game.Press(Key.Escape);
            _game.Wait(.5f);
        }
        _game.Get<HeroStance>().Put(_mark.Transform.Position - new Vector3(0, 0, 5));
        _game.Wait(1);
    }

    private void Arrive(Func<GameFixture, TriggerZone> find)
    {
        _game.Arrive();
        _game.Wait(2);
        _game.StepUntil(() => _game.Loop.Director.IsIdle && _game.Loop.Canvases.FocusHolder is null, "play");
        _mark = find(_game);
        _marks = _game.Loop.Scene.FindAll<TriggerZone>().FindAll(static zone => zone.stopToActivate);
    }
}
