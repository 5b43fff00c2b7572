/*
 * Holds one entry of GameDataVo.InventoryItems and writes it field by field.
 */
using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>An item that the player owns.</summary>
public sealed class InventoryItemDto : IToJsonWithOutObject
{
    public string? Guid;
    public string? Id;
    public int Level;
    public bool IsEquip;

    /// <summary>
    /// Writes properties only, inside an object already open. Renaming a field changes its key, so
    /// older saves no longer fill it.
    /// </summary>
    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Guid.ToJson(nameof(Guid), writer);
        Id.ToJson(nameof(Id), writer);
        Level.ToJson(nameof(Level), writer);
        IsEquip.ToJson(nameof(IsEquip), writer);
    }
}
