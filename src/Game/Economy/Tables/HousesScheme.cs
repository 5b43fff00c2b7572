namespace Keepshore.Game.Economy.Tables;

/// <summary>How much more the customers of a house pay at one of its levels.</summary>
public sealed class HousesScheme
{
    public string BuildingID = "";
    public int Lv;
    public float PurchaseMult;
}
