namespace Keepshore.Game.Monetization.Tables;

/// <summary>How a chest for an advert is shown.</summary>
public sealed class RwChestScheme
{
    public string Icon = "";
    public string Caption = "";

    /// <summary>Otherwise its reward flies to the hero.</summary>
    public bool DropOnTheGround;
}
