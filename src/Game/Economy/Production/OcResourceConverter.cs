using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Production;

/// <summary>Makes one good from others, which the hero or a carrier brings to its stand.</summary>
/// <param name="stock">What it has to work with. Piles that show it are given the same one.</param>
public sealed class OcResourceConverter(Stock stock, params IReadOnlyList<ProductionCurrencyConvertData> convertData)
    : Role<OcResourceConverter, ResourceConverterComponent>
{
    public Stock Stock => stock;

    /// <summary>Where the hero stops to bring them.</summary>
    public required TriggerZone DropTriggerZone { get; init; }

    public IReadOnlyList<ProductionCurrencyConvertData> ConvertData => convertData;

    /// <summary>There is enough of everything for one more run.</summary>
    public bool HasInputs
    {
        get
        {
            // Asked in every step.
            for (int i = 0; i < convertData.Count; i++)
            {
                if (Stock[convertData[i].Good] < convertData[i].Required)
                    return false;
            }
            return true;
        }
    }

    /// <summary>Takes what one run needs.</summary>
    public void UseInputs()
    {
        foreach (var input in convertData)
            Stock.Take(input.Good, input.Required);
    }

    protected override void Init()
    {
        base.Init();
        Stock.Capacity = GetCapacity;
    }

    private long GetCapacity(string good)
    {
        // Asked in every step too.
        for (int i = 0; i < convertData.Count; i++)
        {
            if (convertData[i].Good == good)
                return convertData[i].Capacity.AtLevel(Entity.BuildingView.BuildingView.Level);
        }
        return 0;
    }
}

/// <summary>A good that a converter works on.</summary>
/// <param name="Required">Units for one run.</param>
/// <param name="Capacity">The most units that it holds, for each level of the building.</param>
public sealed record ProductionCurrencyConvertData(string Good, int Required, params IReadOnlyList<int> Capacity);

[Game(30)]
public sealed class ResourceConverterComponent : DataComponent<OcResourceConverter>;
