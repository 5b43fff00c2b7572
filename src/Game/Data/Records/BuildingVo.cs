using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>The saved state of a building.</summary>
public sealed class BuildingVo : IToJsonWithOutObject
{
    /// <summary>Upper limit, which no building reaches.</summary>
    private const int MaxLevel = 1000;

    /// <summary>The level, limited to 0 to <see cref="MaxLevel"/>: with other values from an edited save the island could not be built.</summary>
    public int Level { get; set => field = Limit(value); }

    /// <summary>Part of the save format only; the game doesn't use it.</summary>
    public bool ShouldTransfer;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Level.ToJson(nameof(Level), writer);
        ShouldTransfer.ToJson(nameof(ShouldTransfer), writer);
    }

    public static int Limit(int level) => Math.Clamp(level, 0, MaxLevel);

    public override string ToString() => $"Level: {Level}";
}
