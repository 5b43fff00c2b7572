namespace Keepshore.Content.Buildings;

/// <summary>How a building gets its higher levels.</summary>
public enum UpgradeRoad
{
    /// <summary>The price is paid in the zone before it.</summary>
    Zone,

    /// <summary>The same, and the camera shows how it grows.</summary>
    ShownZone,

    /// <summary>A small window sells them.</summary>
    Window,

    /// <summary>It has one level, or others raise it.</summary>
    None,
}
