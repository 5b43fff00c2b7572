using Keepshore.Content.Levels;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Data;
using Keepshore.Game.Shell.Scenes;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class LevelTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly AssetStore _assets = new();

    public LevelTests() => LevelShelf.AddTo(_assets);

    [Fact]
    public void WhatTheSaveRemembersHasANameOfItsOwn()
    {
        var guids = _assets.LoadAll<ILevel>(Levels.Folder).SelectMany(level => level.Make().FindAll<MapGuid>(alsoInactive: true)).Select(placed => placed.Guid);
        Assert.All(guids.GroupBy(guid => guid), same => Assert.True(same.Count() == 1 && Guid.TryParse(same.Key, out _), same.Key));
    }

    [Fact]
    public void EveryLevelRunsWithoutAFault()
    {
        using var game = new GameFixture();
        game.Arrive();
        foreach (string level in game.Get<ISceneController>().GetAllGameScenesInBuild())
        {
            game.Get<ISceneController>().LoadLevel(level);
            game.Arrive(level);
            game.Wait(1);
        }
    }

    [Fact]
    public void ThePeopleOfTheTownGetAboutAndTheClosedLandsStayClosed()
    {
        _loop.Scene.Add(new HomeIsland().Make());
        var people = _loop.Scene.FindAll<Agent>().Where(agent => agent.Object.Tag == "").ToList();
        var before = people.Select(agent => agent.Transform.Position).ToList();
        var seen = new HashSet<Agent>();
        for (int i = 0; i < 60 * 12; i++)
        {
            _loop.Step();
            seen.UnionWith(people.Where((agent, who) => (agent.Transform.Position - before[who]).Length() > 3));
        }
        Assert.Equal(people.Count, seen.Count);

        var hero = _loop.Scene.FindTagged(Keepshore.Content.Tags.Hero)!.Transform.Position;
        Assert.NotNull(_loop.Navigation.PathLength(hero, new(0, 0, -27)));
        Assert.All([new(40, 0, 0), new(0, 0, 40), new(-40, 0, 0), new(0, 0, -36)], (System.Numerics.Vector3 land) => Assert.Null(_loop.Navigation.PathLength(hero, land)));
    }
}
