using System.Numerics;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>Soldiers and raiders with their real definitions, on the first island.</summary>
public sealed class FighterTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly ICharactersController _controller;

    public FighterTests()
    {
        _game.Arrive();
        _game.Sail();
        _controller = _game.Get<ICharactersController>();
    }

    [Theory]
    [InlineData("SoldierSpear", "RaiderClub")]
    [InlineData("ArcherHunter", "RaiderAxe")]
    [InlineData("HeavyMace", "RaiderShield")]
    public void ASoldierAndARaiderFightUntilOneFalls(string soldier, string raider)
    {
        var deaths = _game.RecordSignals<SignalCharacterDeath>();
        var (mine, other) = (Add(soldier, 6, -30), Add(raider, 6, -24));
        _game.StepUntil(() => mine.IsGone || other.IsGone, "the end of the fight");
        _game.Wait(2);
        Assert.Single(deaths);
    }

    public void Dispose() => _game.Dispose();

    private CharacterView Add(string id, float x, float z)
    {
        var fighter = _game.Loop.Scene.Add(_game.Get<GameConfig>().GetCharactersTemplateById(id)!.Make());
        _controller.AddCharacterInLogic(fighter, new Vector3(x, 0, z), spendResources: false);
        return fighter;
    }
}
