using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Piles;

namespace Keepshore.Game.Goods.Workers;

/// <summary>A worker who carries goods from piles to where they are needed.</summary>
public sealed class CcResourceTransporter : Role<CcResourceTransporter, CharacterResourceTransporterComponent>
{
    private readonly List<string> _wanted = [];
    private List<OcCollectionZone> _collectionZones = [];
    private List<StockIntake> _intakes = [];
    private GameConfig _config = null!;
    private Link<OcCollectionZone> _source;
    private Link<StockIntake> _target;

    /// <summary>Whether he isn't hired: he then delivers his load and waits where he first appeared.</summary>
    public bool IsResting { get; set; }

    /// <summary>The pile from which he takes goods now.</summary>
    public OcCollectionZone? ActualCollectZone => _source.Value;

    /// <summary>Where he delivers them.</summary>
    public StockIntake? ActualIntake => _target.Value;

    /// <summary>A good that a stock has room for; null while every stock is full. When there is nothing to carry, this good is missing.</summary>
    public CurrencyData? Missing
    {
        get
        {
            foreach (var intake in _intakes)
            {
                if (GetWanted(intake) is [var good, ..])
                    return _config.GetCurrencyData(good);
            }
            return null;
        }
    }

    public void Construct(GameConfig config) => _config = config;

    public void SetAvailableZones(List<OcCollectionZone> collectionZones, List<StockIntake> intakes)
        => (_collectionZones, _intakes) = (collectionZones, intakes);

    /// <summary>Returns the goods that a stock has room for. The list is valid until the next call.</summary>
    public IReadOnlyList<string> GetWanted(StockIntake intake)
    {
        _wanted.Clear();
        foreach (string good in intake.Goods)
        {
            if (intake.Stock.Room(good) > 0)
                _wanted.Add(good);
        }
        return _wanted;
    }

    public void ForgetRoute() => (_source, _target) = (default, default);

    /// <summary>Chooses the nearest pile with a good that is needed somewhere.</summary>
    /// <returns>False when there is nothing to carry.</returns>
    public bool ChooseRoute()
    {
        ForgetRoute();
        float nearest = float.MaxValue;
        foreach (var intake in _intakes)
        {
            foreach (string good in GetWanted(intake))
            {
                foreach (var pile in _collectionZones)
                {
                    if (pile.Stock[good] == 0)
                        continue;
                    float distance = Transform.Position.FlatDistanceTo(pile.StockZone.Transform.Position);
                    if (distance >= nearest)
                        continue;
                    nearest = distance;
                    (_source, _target) = (pile, intake);
                }
            }
        }
        return _source.Value is not null;
    }
}

[Game(53)]
public sealed class CharacterResourceTransporterComponent : DataComponent<CcResourceTransporter>;
