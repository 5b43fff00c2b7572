namespace Keepshore.Game.Economy.Tables;

/// <summary>How much a tree, rock or other thing to harvest stands.</summary>
public sealed class InteractiveObjectScheme
{
    public string ObjectID = "";
    public float Health;
}
