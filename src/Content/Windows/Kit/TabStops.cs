namespace Keepshore.Content.Windows.Kit;

/// <summary>
/// The panels at the edges of the screen, in the order in which Tab visits them: clockwise round the screen, from the goal. So what is there from the
/// start comes first, and a new button doesn't take its place. Only the offer of help with the goal, right below it, follows it at once. What belongs to the
/// hero's place, such as the sign of his mark, comes before all of them. The goal, the help and whatever has a badge call for attention, so Tab visits them
/// before the rest.
/// </summary>
internal enum TabStops
{
    Goal = 1,
    TicketOffer,
    Shop,
    Settings,
    SpecialOffers,
    Gifts,
    Backpack,
    Piles,

    /// <summary>The prices below the goal. They and the counters are many and seldom pressed, so they come after the whole round.</summary>
    Prices,

    /// <summary>The counters.</summary>
    Purse,
}
