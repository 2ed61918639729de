/*
 * Holds one payment from the moment the shop reports it, and turns it into JSON and back for the
 * player's save. PlayerValue.Add creates it as Pending, and PlayerValue.Complete calls Finish once
 * the bundle has been handed out. PlayerValue leaves Pending records out of its counts and sums,
 * and only Completed ones make a paying player.
 */
namespace Tervik.SDK;

partial class PlayerValue
{
    /// <summary>The record of one payment.</summary>
    public sealed class PurchaseData
    {
        public const int Pending = 0, Completed = 1, Refused = 2, InProgress = 3;

        /// <summary>
        /// The status stays at its default 0, Pending. Without a bundle the price is 0 and the
        /// currency "", for which PlayerValue.Complete has fallbacks.
        /// </summary>
        internal PurchaseData(StorePurchase paid, VirtualGood? good)
        {
            this.good = good;
            (receipt, transactionId, purchaseToken, purchaseTime) = (paid.Receipt, paid.TransactionId, paid.Token, paid.Time);
            (packageId, packageName) = (good?.Tag ?? paid.ProductId, paid.ProductId);
            (isoCurrencyCode, localizedPrice) = (good?.Currency ?? "", good?.Price ?? 0);
            date = Clocks.UnixTime;
        }

        /// <summary>
        /// Missing keys get defaults: no status means Pending, no date means now. The bundle isn't
        /// restored, so good stays null.
        /// </summary>
        internal PurchaseData(JsonObject saved)
        {
            (receipt, transactionId) = (saved.Get("r", ""), saved.Get("id", ""));
            (packageId, packageName) = (saved.Get("pack", ""), saved.Get("pn", ""));
            (isoCurrencyCode, localizedPrice) = (saved.Get("iso", "USD"), saved.Get("price", 0f));
            (status, date) = (saved.Get("st", Pending), saved.Get("dt", Clocks.UnixTime));
            (purchaseToken, purchaseTime) = (saved.Get("tk", ""), saved.Get("tm", ""));
        }

        /// <summary>The bundle; null for one that the bank doesn't know, and after the game was closed.</summary>
        public VirtualGood? good { get; }

        public string receipt { get; private set; }
        public string transactionId { get; }

        /// <summary>The bundle's tag, or the product where there is no bundle.</summary>
        public string packageId { get; }

        /// <summary>The shop's product.</summary>
        public string packageName { get; }
        public string isoCurrencyCode { get; }
        public float localizedPrice { get; }
        public int status { get; private set; }
        public long date { get; }
        public string purchaseToken { get; private set; }
        public string purchaseTime { get; }

        /// <summary>
        /// The receipt and token are dropped, while the transaction id, price and date stay for the
        /// statistics of PlayerValue.
        /// </summary>
        internal void Finish() => (status, receipt, purchaseToken) = (Completed, "", "");

        internal JsonObject Serialize()
        {
            var data = new JsonObject();
            if (receipt != "")
                data["r"] = receipt;
            data["id"] = transactionId;
            data["pack"] = packageId;
            data["iso"] = isoCurrencyCode;
            data["price"] = localizedPrice;
            // InProgress holds only for the running session, so a reloaded record starts again as
            // Pending.
            data["st"] = status == InProgress ? Pending : status;
            data["dt"] = date;
            data["pn"] = packageName;
            data["tk"] = purchaseToken;
            data["tm"] = purchaseTime;
            return data;
        }
    }
}
