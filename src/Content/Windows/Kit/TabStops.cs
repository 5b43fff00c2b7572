namespace Keepshore.Content.Windows.Kit;

/// <summary>
/// The panels at the edges of the screen, in the order in which Tab visits them: clockwise round the screen, from the lower part of the right edge. What
/// is always there comes first, so that it takes the same number of presses each time. What belongs to the hero's place, such as the sign of his mark,
/// comes before all of them.
/// </summary>
internal enum TabStops
{
    Gifts = 1,
    Backpack,
    Piles,
    TicketOffer,
    Goal,
    Shop,
    Settings,
    SpecialOffers,
}
