namespace Keepshore.Game.Services.Analytics;

public static partial class AnalyticEvents
{
    /// <summary>Events of purchases for money. Sources are sent as names, all other enums as numbers.</summary>
    public static class Iap
    {
        /// <summary>Self: the player opened the shop or the offer. Force: it opened without him.</summary>
        public enum EOpenType : byte { Self = 1, Force = 2 }

        public enum EPurchaseSource : byte { shop = 1, offer_popup = 2 }

        public enum EPurchaseResult : byte { UserCanceled = 0, Success = 1, NoInternet = 2, Unknown = 3 }

        public static void Attempt(string productId, EOpenType openType, EPurchaseSource source)
            => Analytics.Event("iap_attempt", About(productId, openType, source));

        public static void Result(string productId, EOpenType openType, EPurchaseSource source, EPurchaseResult result)
            => Analytics.Event("iap_result", new Dictionary<string, object>(About(productId, openType, source)) { ["result"] = (int)result });

        private static Dictionary<string, object> About(string productId, EOpenType openType, EPurchaseSource source) => new()
        {
            ["product_id"] = productId,
            ["open_type"] = (int)openType,
            ["source"] = source.ToString(),
        };
    }
}
