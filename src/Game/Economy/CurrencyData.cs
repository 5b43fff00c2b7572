namespace Keepshore.Game.Economy;

/// <summary>One currency or good of the game. Definitions are shared: there is one object an id.</summary>
public sealed class CurrencyData
{
    public string Id = "";
    public int startValue;
    public int sortOrder;
    public bool isXp;
    public bool isBallistaXp;
    public bool isTicket;
    public bool isKey;
    public bool isImportant;
    public bool shouldHideInUI;
    public bool shouldPlayerStack;

    /// <summary>Pieces kept ready to fly; none when 0.</summary>
    public int poolCount;
    public int poolCreateAtStartCount;

    public override string ToString() => Id;
}
