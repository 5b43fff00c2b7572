/*
 * Holds one pending gain and writes its fields to the save as JSON.
 */
using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A gain of currency that is not booked yet.</summary>
public sealed class CurrencyTransaction : IToJsonWithOutObject
{
    public string? Id;
    public long Amount;
    public string? Guid;
    public DateTime CreatedDateTime;

    public CurrencyTransaction(string? id, long amount, string? guid, DateTime createdDateTime)
        => (Id, Amount, Guid, CreatedDateTime) = (id, amount, guid, createdDateTime);

    /// <summary>
    /// Writes the fields alone, so the caller must open and close the object around them. The names
    /// come from nameof, so renaming a field changes the save format.
    /// </summary>
    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson(nameof(Id), writer);
        Amount.ToJson(nameof(Amount), writer);
        Guid.ToJson(nameof(Guid), writer);
        CreatedDateTime.ToJson(nameof(CreatedDateTime), writer);
    }
}
