using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Offers the recruits of the island's tavern to a hero without soldiers. If the player declines them, the battle is lost.</summary>
public sealed class RecruitsOffer(
    IBattleController battle, ICharactersController characters, IBuildingsProvider buildings, Lifetime lifetime, UiRecruitsRewardPresenter offer)
{
    /// <summary>Whether hired recruits are still alive.</summary>
    public bool AreHired => Tavern is { HireRecruits.Data.HasHiredRecruits: true };

    /// <summary>Whether recruits were hired and none of them is alive.</summary>
    public bool HaveFallen => Tavern is { HireRecruits.Data: { IsHire: true, HasHiredRecruits: false } };

    private GameEntity? Tavern => buildings.GetHireRecruit();

    /// <summary>Opens the offer and takes the hero back to where he returns after a fall.</summary>
    /// <returns>False if none can be hired.</returns>
    public bool Show()
    {
        if (Tavern is not { HireRecruits.Data.CanBeHired: true } tavern)
            return false;
        if (characters.PlayerMain is { IsDeath: false } hero)
            hero.Agent?.Warp(characters.GetPlayerMainSpawnPoint());
        offer.OpenAfterDefeat(tavern);
        offer.OnCloseWithOutReward.TakeUntil(offer.OnReward).Take(1).Subscribe(_ => battle.Lose()).TiedTo(lifetime);
        return true;
    }
}
