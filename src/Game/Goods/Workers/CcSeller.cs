using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Workers;

/// <summary>A seller, who always serves the same queue.</summary>
public sealed class CcSeller : Role<CcSeller, CharacterSellerComponent>
{
    private IReadOnlyList<ICharacterFormationProvider> _markets = [];

    /// <summary>The tent or cashier where he serves.</summary>
    public ICharacterFormationProvider? CharacterFormationProvider { get; private set; }

    /// <summary>The queue that he serves.</summary>
    public CharacterFormation? CharacterFormation { get; private set; }

    /// <param name="markets">The tents and cashiers that he may serve, in order of preference.</param>
    public void OnBotCreate(IReadOnlyList<ICharacterFormationProvider> markets) => _markets = markets;

    /// <summary>Takes the first queue without a seller; returns false when there is none.</summary>
    public bool SetWithoutSeller()
    {
        for (int i = 0; i < _markets.Count && CharacterFormation is null; i++)
        {
            CharacterFormation = _markets[i].FindQueueWithoutSeller();
            CharacterFormationProvider = _markets[i];
        }
        CharacterFormation?.SetSeller(this);
        return CharacterFormation is not null;
    }
}

[Game(54)]
public sealed class CharacterSellerComponent : DataComponent<CcSeller>;
