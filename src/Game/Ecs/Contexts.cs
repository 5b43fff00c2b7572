/*
 * Groups the four entity contexts and keeps a static reference to the shared set.
 */
using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs;

/// <summary>All entities of a level. Each level creates its own.</summary>
public sealed class Contexts
{
    private static Contexts? _sharedInstance;

    /// <summary>
    /// Property initializers run before this body, so Offer already exists when its indices are
    /// added.
    /// </summary>
    public Contexts() => InitializeEntityIndices();

    /// <summary>The contexts of the newest level.</summary>
    public static Contexts SharedInstance
    {
        // The first read creates a set if none was assigned.
        get => _sharedInstance ??= new Contexts();
        set => _sharedInstance = value;
    }

    public AttributeContext Attribute { get; } = new();
    public BuffContext Buff { get; } = new();
    public GameContext Game { get; } = new();
    public OfferContext Offer { get; } = new();
    public IContext[] AllContexts => [Attribute, Buff, Game, Offer];

    /// <summary>
    /// Replaces the shared set without resetting the previous one.
    /// </summary>
    public static Contexts CreateSharedInstance() => SharedInstance = new Contexts();

    public void Reset()
    {
        foreach (var context in AllContexts)
            context.Reset();
    }

    private void InitializeEntityIndices() => Offer.AddEntityIndices();
}
