using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Piles;

namespace Keepshore.Game.Goods.Workers;

/// <summary>A worker who gathers resources for a building's pile or machine.</summary>
public sealed class CcResourceHarvest : Role<CcResourceHarvest, CharacterResourceHarvestComponent>
{
    private readonly Func<CollectedResource, bool> _canGather;
    private OcProductionResourcesBot? _employer;
    private CharacterView _character = null!;
    private Link<OcCollectionZone> _collectionZone;
    private Link<StockIntake> _converter;

    public CcResourceHarvest() => _canGather = CanGather;

    /// <summary>The pile that he fills.</summary>
    public OcCollectionZone? CollectionZone => _collectionZone.Value;

    /// <summary>The machine that he supplies instead of the pile, if there is one.</summary>
    public StockIntake? Converter => _converter.Value;

    /// <summary>Ids of the goods that he may gather; an empty list allows all.</summary>
    public IReadOnlyList<string> AllowedResources { get; set; } = [];

    /// <summary>The good that he would gather if there were any.</summary>
    public CurrencyData? Missing => _employer?.GetCollectedResources() is [[{ CollectedCurrency: { } good }, ..], ..] ? good.Currency : null;

    public void SetData(OcProductionResourcesBot employer, OcCollectionZone collectionZone, StockIntake? converter)
        => (_employer, _collectionZone, _converter) = (employer, collectionZone, converter);

    /// <summary>Returns the nearest resource. The next group of resources is searched only when the one before has none.</summary>
    public CollectedResource? FindResource()
    {
        var groups = _employer?.GetCollectedResources() ?? [];
        for (int i = 0; i < groups.Count; i++)
        {
            if (_character.Services.Helper.GetNearestTarget(Transform.Position, groups[i], _canGather) is { } nearest)
                return nearest;
        }
        return null;
    }

    protected override void Init()
    {
        base.Init();
        _character = Object.Require<CharacterView>();
    }

    private bool CanGather(CollectedResource resource)
        => resource.CanCollect && (AllowedResources.Count == 0 || AllowedResources.Contains(resource.CollectedCurrency?.Id ?? ""));
}

[Game(52)]
public sealed class CharacterResourceHarvestComponent : DataComponent<CcResourceHarvest>;
