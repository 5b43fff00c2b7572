using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Triggers;

/// <summary>Tells zones which bodies enter and leave them.</summary>
public sealed class TriggerSystem
{
    private readonly LiveSet<TriggerVolume> _zones;
    private readonly LiveSet<Body> _bodies;
    private readonly ColliderCells<TriggerVolume> _zoneCells = new();
    private readonly ColliderCells<Body> _bodyCells = new();
    private readonly List<TriggerVolume> _nearZones = [];
    private readonly List<Body> _nearBodies = [];
    private List<ZoneChange> _changes = [];

    /// <summary>The changes of which the zones are being notified in this step.</summary>
    private List<ZoneChange> _reporting = [];

    public TriggerSystem(Scene scene)
    {
        _zones = scene.Live<TriggerVolume>();
        _zones.Added += static zone => zone.MarkMoved();
        _zones.Removed += Forget;
        _bodies = scene.Live<Body>();
        _bodies.Added += static body => body.MarkMoved();
        _bodies.Removed += Leave;
    }

    /// <summary>Finds the bodies that have entered or left a zone since the last step, and notifies the zones.</summary>
    public void Step()
    {
        UpdateCells(_zones, _zoneCells);
        UpdateCells(_bodies, _bodyCells);
        foreach (var body in _bodies)
        {
            if (body.HasMoved)
                UpdateContacts(body);
        }
        foreach (var zone in _zones)
        {
            if (zone.HasMoved)
                UpdateContacts(zone);
        }
        Notify();
    }

    private static void UpdateCells<T>(LiveSet<T> all, ColliderCells<T> cells) where T : Collider
    {
        foreach (var item in all)
        {
            item.Refresh();
            if (item.HasMoved)
                cells.Put(item);
        }
    }

    private void Forget(TriggerVolume zone)
    {
        _zoneCells.Remove(zone);
        foreach (var body in zone.Bodies)
            body.Zones.Remove(zone);
        zone.Bodies.Clear();
        _changes.RemoveAll(change => change.Zone == zone);
        for (int i = 0; i < _reporting.Count; i++)
        {
            if (_reporting[i].Zone == zone)
                _reporting[i] = default;
        }
    }

    private void Leave(Body body)
    {
        _bodyCells.Remove(body);
        foreach (var zone in body.Zones)
        {
            zone.Bodies.Remove(body);
            // A body that leaves before its entry was reported was never inside for the zone.
            int unreported = _reporting.IndexOf(new ZoneChange(zone, body, true));
            if (unreported >= 0)
                _reporting[unreported] = default;
            else
                _changes.Add(new ZoneChange(zone, body, false));
        }
        body.Zones.Clear();
    }

    private void UpdateContacts(Body body)
    {
        body.HasMoved = false;
        for (int i = body.Zones.Count - 1; i >= 0; i--)
            Compare(body.Zones[i], body);
        _nearZones.Clear();
        _zoneCells.Find(body.Placed.Bounds, _nearZones);
        foreach (var zone in _nearZones)
            Compare(zone, body);
    }

    private void UpdateContacts(TriggerVolume zone)
    {
        zone.HasMoved = false;
        for (int i = zone.Bodies.Count - 1; i >= 0; i--)
            Compare(zone, zone.Bodies[i]);
        _nearBodies.Clear();
        _bodyCells.Find(zone.Placed.Bounds, _nearBodies);
        foreach (var body in _nearBodies)
            Compare(zone, body);
    }

    private void Compare(TriggerVolume zone, Body body)
    {
        bool isInside = zone.Placed.Overlaps(body.Placed);
        if (isInside == body.Zones.Contains(zone))
            return;
        if (isInside)
        {
            body.Zones.Add(zone);
            zone.Bodies.Add(body);
        }
        else
        {
            body.Zones.Remove(zone);
            zone.Bodies.Remove(body);
        }
        _changes.Add(new ZoneChange(zone, body, isInside));
    }

    /// <summary>Notifies the zones. Those that a listener disables are no longer notified. What it moves is compared in the next step.</summary>
    private void Notify()
    {
        (_changes, _reporting) = (_reporting, _changes);
        for (int i = 0; i < _reporting.Count; i++)
        {
            var change = _reporting[i];
            _reporting[i] = default;
            change.Zone?.Notify(change.Body, change.IsEntry);
        }
        _reporting.Clear();
    }
}

/// <summary>An entry or exit of which the zone has not been notified yet.</summary>
internal readonly record struct ZoneChange(TriggerVolume Zone, Body Body, bool IsEntry);
