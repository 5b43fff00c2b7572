/*
 * Builds the events of an offer's life, from its availability to its purchase, as a key with a
 * dictionary that Analytics passes to the wrappers. The three purchase events share Purchase,
 * which reads the offer from its entity, while the others get name and product from the caller.
 * TrackedEvents reads the parameters by key and type, so both sides have to change together.
 */
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Services.Analytics;

public static partial class AnalyticEvents
{
    /// <summary>
    /// Events of special offers. The names of sources and reasons reach the publisher, so they must not change. <see cref="TrackedEvents"/> adds the name
    /// of a reason to its number.
    /// </summary>
    public static class Offers
    {
        /// <summary>
        /// Sent as a number, which TrackedEvents casts back to this enum to add the name. Both the
        /// numbers and the names therefore reach the publisher.
        /// </summary>
        public enum EUnavailableReason : byte
        {
            expired = 1,
            purchased = 2,

            /// <summary>The player has bought another offer of the category, or the removal of adverts that this one offers.</summary>
            group_disabled = 3,
        }

        public enum EOpenSource : byte { force = 1, button = 2 }

        public enum EPurchaseSource : byte { force_popup = 0, button_popup = 1, shop = 2 }

        public static void Available(string offerName, string productId)
            => Analytics.Event("offer_available", new Dictionary<string, object> { ["offer_name"] = offerName, ["product_id"] = productId });

        public static void Unavailable(string offerName, string productId, EUnavailableReason reason)
            => Analytics.Event("offer_unavailable", new Dictionary<string, object>
            {
                ["offer_name"] = offerName,
                ["product_id"] = productId,
                ["reason"] = (int)reason,
            });

        public static void Show(EOpenSource source, string offerName, string productId)
            => Analytics.Event("offer_shown", About(source.ToString(), offerName, productId));

        public static void Close(EOpenSource source, string offerName, string productId)
            => Analytics.Event("offer_closed", About(source.ToString(), offerName, productId));

        public static void PurchaseAttempt(EPurchaseSource source, OfferEntity? entity) => Purchase("offer_purchase_attempt", source, entity);

        public static void PurchaseSuccess(EPurchaseSource source, OfferEntity? entity) => Purchase("offer_purchase_success", source, entity);

        public static void PurchaseFail(EPurchaseSource source, OfferEntity? entity) => Purchase("offer_purchase_fail", source, entity);

        /// <summary>
        /// Sends nothing for an entity that is null or not enabled.
        /// </summary>
        private static void Purchase(string key, EPurchaseSource source, OfferEntity? entity)
        {
            if (entity is not { IsEnabled: true })
                return;
            var offer = entity.Settings.Value;
            // An offer without a time limit reports 0 minutes.
            long seconds = entity.HasTimeReminder ? entity.TimeReminder.Seconds : 0;
            Analytics.Event(key, new Dictionary<string, object>(About(source.ToString(), offer.Id, offer.ProductId))
            {
                // Rounds up to whole minutes: 0 s gives 0, 1 s and 60 s give 1, 61 s gives 2. The
                // cast to int matters, since SentEvent.Int unboxes an int and would throw on a
                // boxed long.
                ["time_remainder_m"] = (int)((seconds + 59) / 60),
            });
        }

        private static Dictionary<string, object> About(string source, string offerName, string productId) => new()
        {
            ["source"] = source,
            ["offer_name"] = offerName,
            ["product_id"] = productId,
        };
    }
}
