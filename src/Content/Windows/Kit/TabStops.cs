namespace Keepshore.Content.Windows.Kit;

/// <summary>The panels at the edges of the screen, in the order in which Tab visits them. Windows beside which the hero can be steered come before them.</summary>
internal enum TabStops
{
    Backpack = 1,

    /// <summary>Comes early, since most offers disappear after a while.</summary>
    Offers,

    Gifts,
    Goal,
    Settings,
    Purse,
}
