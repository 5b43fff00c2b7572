using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Lets the squads line up at the pier while the hero is there. When he leaves, they return to their barracks.</summary>
/// <param name="places">One place for each squad; squads without a place stay at their barracks.</param>
public sealed class Muster(TriggerZone zone, IReadOnlyList<SceneObject> places) : Component
{
    private readonly List<(SquadFormation Squad, Vector3 Position, Quaternion Rotation)> _squads = [];
    private IBuildingsProvider _buildings = null!;

    public void Construct(IBuildingsProvider buildings) => _buildings = buildings;

    protected override void OnStarted()
    {
        zone.OnActivate.Subscribe(_ => Gather()).TiedTo(this);
        zone.OnDeactivate.Subscribe(_ => Dismiss()).TiedTo(this);
    }

    private void Gather()
    {
        Dismiss();
        foreach (var entity in _buildings.GetProductionsAdvanceCharacter())
        {
            if (_squads.Count == places.Count)
                return;
            if (entity.HasHireRecruits || entity.ProductionAdvancedCharacter.Data is not { GetMaxUnits: > 0, SquadFormation: { } squad })
                continue;
            var place = places[_squads.Count].Transform;
            _squads.Add((squad, squad.Transform.Position, squad.Transform.Rotation));
            squad.MoveTo(place.Position, place.Rotation);
        }
    }

    private void Dismiss()
    {
        foreach (var (squad, position, rotation) in _squads)
            squad.MoveTo(position, rotation);
        _squads.Clear();
    }
}
