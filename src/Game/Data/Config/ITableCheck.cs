namespace Keepshore.Game.Data.Config;

/// <summary>Finds the cells of tables that can be read, but mean nothing, or not what somebody wanted.</summary>
public interface ITableCheck
{
    /// <summary>Its place among the assets.</summary>
    const string Path = "Game/TableCheck";

    /// <summary>Returns a line for each fault: where it is, what is wrong, and what would be right.</summary>
    /// <param name="config">With its tables applied.</param>
    IReadOnlyList<string> FindFaults(GameConfig config);
}
