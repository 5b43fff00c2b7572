using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Goods.Production;

/// <summary>Holds the inputs of a building that makes one good from others. The hero or a carrier brings them.</summary>
/// <param name="stock">The inputs. Piles that show them share this stock.</param>
public sealed class OcResourceConverter(Stock stock, params IReadOnlyList<ProductionCurrencyConvertData> convertData)
    : Role<OcResourceConverter, ResourceConverterComponent>
{
    public Stock Stock => stock;

    /// <summary>Zone where the hero delivers inputs.</summary>
    public required TriggerZone DropTriggerZone { get; init; }

    public IReadOnlyList<ProductionCurrencyConvertData> ConvertData => convertData;

    /// <summary>Whether there are enough inputs for another run.</summary>
    public bool HasInputs
    {
        get
        {
            // Called in every step, so it must not allocate.
            for (int i = 0; i < convertData.Count; i++)
            {
                if (Stock[convertData[i].Good] < convertData[i].Required)
                    return false;
            }
            return true;
        }
    }

    /// <summary>Removes the inputs of one run.</summary>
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

    private long GetCapacity(string good) => Find(good)?.Capacity.AtLevel(Entity.Building.Level) ?? 0;

    private ProductionCurrencyConvertData? Find(string good)
    {
        // Called many times per second, so it must not allocate.
        for (int i = 0; i < convertData.Count; i++)
        {
            if (convertData[i].Good == good)
                return convertData[i];
        }
        return null;
    }
}

/// <summary>An input of a converter.</summary>
/// <param name="Required">Units for one run.</param>
/// <param name="Capacity">Maximum number of units in stock, for each level of the building.</param>
public sealed record ProductionCurrencyConvertData(string Good, int Required, params IReadOnlyList<int> Capacity);

[Game(30)]
public sealed class ResourceConverterComponent : DataComponent<OcResourceConverter>;
