/*
 * Holds one row of the buildings table as plain fields, which BuildingsTableData turns into
 * prices, requirements and upgrade steps.
 */
namespace Keepshore.Game.Buildings.Tables;

/// <summary>One level of a building. Level 1 is its construction.</summary>
public sealed class BuildingScheme
{
    public string BuildingID = "";
    /// <summary>
    /// The level that this row leads to: the row with 3 describes the step from 2 to 3.
    /// </summary>
    public int BuildLV;
    public string PriceCurrency1 = "";
    public int PriceValue1;
    public string PriceCurrency2 = "";
    public int PriceValue2;
    public string PriceCurrency3 = "";
    public int PriceValue3;
    public int BuildTime;
    public string ReqBuilding1 = "";
    public int ReqLV1;
    public string ReqBuilding2 = "";
    public int ReqLV2;
    public string ReqBuilding3 = "";
    public int ReqLV3;
    public string ReqBuilding4 = "";
    public int ReqLV4;

    /// <summary>Given when it is built.</summary>
    public string AddCurrency1 = "";
    public int AddValue1;
    public string AddCurrency2 = "";
    public int AddValue2;

    public string OverrideDisplayName = "";
    /// <summary>
    /// Read only if OverrideDisplayName is filled; OverrideDescription also works without a name.
    /// </summary>
    public int OverrideDisplayLv;
    public string OverrideDescription = "";
    public bool ShowInfo;
}
