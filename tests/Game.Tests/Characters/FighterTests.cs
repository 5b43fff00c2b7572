/*
 * Sets soldiers and raiders made from their templates against each other, and a soldier against a
 * guarded tower. The constructor arrives and sails before it asks for the controller. Add then
 * puts a fighter into the scene and registers him with that controller, after which he acts by
 * himself while the test runs the game.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Models.Buildings;
using Keepshore.Game.Battle.Targets;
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
        // Recorded from before the fighters exist, so that no death is missed.
        var deaths = _game.RecordSignals<SignalCharacterDeath>();
        var (mine, other) = (Add(soldier, 6, -30), Add(raider, 6, -24));
        _game.StepUntil(() => mine.IsGone || other.IsGone, "the end of the fight");
        // Gives a second death the time to show up; a fight in which both fall has to fail.
        _game.Wait(2);
        Assert.Single(deaths);
    }

    [Fact]
    public void ASoldierWhoHelpsAFriendAgainstAGuardStrikesTheGuardsTower()
    {
        new Cast(_game).RemoveEnemies();
        var guard = _game.Get<GameConfig>().GetCharactersTemplateById("TowerGuard")!.Make();
        var tower = EnemyBuildings.Tower("tower", RaiderHomes.Crates, health: 60, damage: 0, guard);
        // 12 metres from where the soldier will stand, at z = -32.
        tower.Transform.Position = new Vector3(6, 0, -20);
        var target = _game.Loop.Scene.Add(tower).Require<OcBuildingTarget>();
        // Has to follow the placing of the tower, so that paths are found around it.
        _game.Loop.Navigation.RebuildNow();
        _controller.AddCharacterInLogic(guard, guard.Transform.Position, spendResources: false);
        // He wouldn't notice the tower from here.
        var soldier = Add("SoldierSpear", 6, -32);
        _game.Wait(2);
        // Proves that the soldier didn't attack on his own before he was asked to help.
        Assert.Equal(target.MaxHealth, target.CurrentHealth);
        soldier.HelpFriend(soldier, guard);
        _game.StepUntil(() => target.CurrentHealth < target.MaxHealth, "his blow", timeout: 10);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The order matters: the template's object joins the scene first, and the controller then
    /// places it on the ground at (x, 0, z).
    /// </summary>
    private CharacterView Add(string id, float x, float z)
    {
        var fighter = _game.Loop.Scene.Add(_game.Get<GameConfig>().GetCharactersTemplateById(id)!.Make());
        _controller.AddCharacterInLogic(fighter, new Vector3(x, 0, z), spendResources: false);
        return fighter;
    }
}
