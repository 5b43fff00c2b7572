/*
 * Plays through the hero's skins in a running game: wearing one, earning one with adverts and
 * buying one. The constructor arrives in the game before a test starts, and `Dispose` ends that
 * game. `Skins` and `Hero` look up the controller and the view at each use, so a test still reads
 * the current ones after a change of skin or a restart.
 */
using System.Numerics;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class SkinTests : IDisposable
{
    private readonly GameFixture _game = new();

    public SkinTests() => _game.Arrive();

    private ISkinsController Skins => _game.Get<ISkinsController>();
    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;

    [Fact]
    public void ANewSkinKeepsTheHerosLoadAndIsSaved()
    {
        Assert.True(Skins.IsUsedSkin("SkinKeeper"));
        var grain = _game.MakeAmount("Grain", 4);
        Hero.Gather(grain, Hero.Transform.Position);
        // The copy makes a second piece. Two pieces of 4 give the amount of 8 checked before the
        // restart and the stack of 2 checked after it.
        Hero.Gather(grain.Copy(), Hero.Transform.Position);
        Skins.ApplySkin("SkinMason");
        _game.Wait(.5f);
        Assert.Equal(("Mason", 8L), (Hero.Object.Name, _game.Get<ICharactersController>().GetStackAmount(grain.Currency!)));
        _game.Restart();
        _game.Arrive();
        Assert.Equal(("Mason", 2), (Hero.Object.Name, Hero.Stack.Count));
        Assert.Equal((true, false, "SkinMason"), (Skins.IsUsedSkin("SkinMason"), Skins.IsUsedSkin("SkinKeeper"), Skins.GetCurrentSkinId()));
    }

    /// <summary>Where he has paid for a level, the price of the next one waits until he comes again.</summary>
    [Fact]
    public void NewClothesLeaveTheHeroWhereHeIsAndCostNothingThere()
    {
        var house = _game.Building("BuildingHouse1");
        _game.Set(("Wood", 1000), ("RegularCoins", 1000));
        _game.WalkTo(house.Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position);
        _game.StepUntil(() => house.Level == 1, "the house");
        _game.Wait(5);
        // The mark of a goal reaches farther.
        house.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.IsGoal = true;
        // Read only after the pause, so the payment for level 1 is not mistaken for a cost of the
        // new skin.
        var (place, wood) = (Hero.Transform.Position, _game.GetAmount("Wood"));
        Skins.ApplySkin("SkinMason");
        _game.Wait(5);
        Assert.InRange(Vector3.Distance(place, Hero.Transform.Position), 0, .1f);
        Assert.Equal(wood, _game.GetAmount("Wood"));
    }

    [Theory]
    [InlineData(1, 0, 1, true)]
    [InlineData(1, 5, 0, false)]
    [InlineData(3, 2, 9, false)]
    [InlineData(3, 3, 0, true)]
    public void ASkinForSeveralAdvertsCountsAllButASkinForOneCountsItsOwn(int neededAdverts, int allAdverts, int advertsForSkin, bool isEarned)
    {
        // With a need of 1, five adverts in all don't help (1, 5, 0). With a need of 3, only the
        // common count matters: 2 stays too few despite nine adverts for this skin.
        Skins.GetSkinData("SkinMiller")!.UnlockRW = neededAdverts;
        _game.Save.RwCommonAccumulatedViews = allAdverts;
        for (int i = 0; i < advertsForSkin; i++)
            Skins.SkinSpendAdReward("SkinMiller");
        Assert.Equal((isEarned, isEarned), (Skins.SkinUnlockIfRwCondition("SkinMiller"), Skins.IsAvailable("SkinMiller")));
    }

    [Fact]
    public void ABoughtSkinIsPaidOnce()
    {
        // Enough for two payments of 150, so a second charge would show in the balance.
        _game.Give("Gem", 400);
        long before = _game.GetAmount("Gem");
        Skins.SkinUnlockForCurrency("SkinStorm");
        Skins.SkinUnlockForCurrency("SkinStorm");
        Skins.SkinUnlockForCurrency("SkinFisher");
        // The storm coat costs 150 gems, and the fisher's skin is not for sale.
        Assert.Equal(before - 150, _game.GetAmount("Gem"));
        Assert.Equal((true, false), (Skins.IsAvailable("SkinStorm"), Skins.IsAvailable("SkinFisher")));
    }

    public void Dispose() => _game.Dispose();
}
