/*
 * Turns a shop's answer about a price into the price fields of a Product. SetPrice, called by
 * SetUp for each product found, first splits the shop's text into number and symbol, then lets the
 * amount in micros, if given, replace the number. The currency code comes from the machine's
 * region, not from the shop, and is kept for all later products.
 */
using System.Globalization;

namespace BobbleRally;

public sealed partial class BraskStore
{
    private const long k_micros = 1_000_000;

    private string m_currencyCode = "";

    /// <summary>The currency in which the shop sells; none when it sells nothing.</summary>
    [ForPhones] public string? CurrencyCode => m_storeProducts.Values.FirstOrDefault()?.CurrencyCode;

    /// <summary>
    /// Used only if the region gives no currency, and read at the first price: setting it later
    /// changes nothing.
    /// </summary>
    public string ReferenceCurrencyCode { get; set; } = "USD";

    /// <summary>"€0,99", "EUR0.99" or "0.99". Empty for what isn't sold.</summary>
    [ForPhones] public string GetProductFormattedPrice(string productId, bool useCurrencySymbol, bool useCurrencyCode) =>
        GetProduct(productId) is not { } product ? ""
        : useCurrencySymbol ? product.FormattedPrice
        : useCurrencyCode ? product.CurrencyCode + product.Price
        : product.Price;

    private void SetPrice(Product product, BillingProduct found)
    {
        if (m_currencyCode == "") m_currencyCode = ReadCurrencyCode();
        (product.Price, product.CurrencySymbol) = Split(found.Price);
        // 4,990,000 gives "4.99" and 50,000 gives "0.05"; what is below a hundredth is cut off,
        // not rounded. Below 0, the number from Split stays.
        if (found.PriceMicros >= 0)
            product.Price = string.Create(CultureInfo.InvariantCulture, $"{found.PriceMicros / k_micros}.{found.PriceMicros % k_micros / 10_000:D2}");
        product.CurrencyCode = m_currencyCode;
    }

    /// <summary>The symbol may stand on either side of the number.</summary>
    internal static (string Price, string Symbol) Split(string text)
    {
        int start = text.AsSpan().IndexOfAnyInRange('0', '9');
        if (start < 0) return ("", text.Replace(" ", ""));
        int end = text.AsSpan().LastIndexOfAnyInRange('0', '9') + 1;
        // "4,99 €" has text after its last digit, so that is the symbol; "€4,99" has none, so what
        // precedes the first digit is taken.
        string symbol = end < text.Length ? text[end..] : text[..start];
        return (text[start..end].Replace(',', '.'), symbol.Replace(" ", "").Replace("\u00a0", ""));
    }

    private string ReadCurrencyCode()
    {
        try { return new RegionInfo(CultureInfo.InstalledUICulture.Name).ISOCurrencySymbol; }
        catch (ArgumentException) { return ReferenceCurrencyCode; }         // a machine that belongs to no country
    }
}
