using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Production;

/// <summary>Makes one good from others, which the hero or a carrier brings into its stock.</summary>
public sealed class OcResourceConverter(params IReadOnlyList<ProductionCurrencyConvertData> convertData) : Role<OcResourceConverter, ResourceConverterComponent>
{
    /// <summary>What it has to work with.</summary>
    public Stock Stock { get; } = new();

    public IReadOnlyList<ProductionCurrencyConvertData> ConvertData => convertData;

    /// <summary>There is enough of everything for one more run.</summary>
    public bool HasInputs
    {
        get
        {
            foreach (var input in convertData)
            {
                if (Stock[input.Good] < input.Required)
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
        var building = Entity.BuildingView.BuildingView;
        Stock.Capacity = good => convertData.FirstOrDefault(input => input.Good == good)?.Capacity.AtLevel(building.Level) ?? 0;
    }
}

/// <summary>A good that a converter works on.</summary>
/// <param name="Required">Units for one run.</param>
/// <param name="Capacity">The most units that it holds, for each level of the building.</param>
public sealed record ProductionCurrencyConvertData(string Good, int Required, params IReadOnlyList<int> Capacity);

[Game(30)]
public sealed class ResourceConverterComponent : DataComponent<OcResourceConverter>;
