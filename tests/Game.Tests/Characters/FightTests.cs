using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Signals;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class FightTests
{
    [Fact]
    public void AbroadTheHeroStrikesWhoeverComesNearUntilHeFalls()
    {
        using var game = new GameFixture();
        game.Arrive();
        game.Get<ISceneController>().LoadTravelLevel(0);
        game.Arrive("island_reedbank");
        var (cast, ends) = (new Cast(game), game.Hear<SignalBattleComplete>());
        var (place, far) = (cast.Hero.Transform.Position, cast.AddEnemy(cast.Hero.Transform.Position.X, cast.Hero.Transform.Position.Z + 4));
        var near = cast.AddEnemy(place.X + 1.8f, place.Z);
        game.StepUntil(() => near.IsGone, "the end of the nearer one");
        Assert.InRange(cast.Hero.Transform.Yaw, 70, 110);
        game.Wait(2);
        Assert.Equal(far.MaxHealth, far.Health.Value);
        Assert.Empty(ends);

        game.WalkTo(place.X, place.Z + 2.5f);
        game.StepUntil(() => far.IsGone, "the end of the other");
        Assert.True(Assert.Single(ends).IsWin);
    }
}
