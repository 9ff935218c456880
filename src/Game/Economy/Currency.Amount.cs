using System.Globalization;
using Engine;

namespace BobbleRally;

public sealed partial class Currency
{
    /// <summary>A price, a reward or a balance. Adding to the wallet or paying may change it.</summary>
    public sealed class Amount(string currencyName, int quantity) : BraskStore.CurrencyAmount(currencyName, quantity)
    {
        public static Amount Zero => new(k_free, 0);

        /// <summary>What was to be added, before the wallet was full; -1 until then.</summary>
        public int OriginalQuantity { get; set; } = -1;

        public bool IsFree => Name == k_free || Quantity == 0;

        /// <summary>Rounded up.</summary>
        public static Amount operator *(Amount amount, float scale) => new(amount.Name, (int)MathF.Ceiling(amount.Quantity * scale));

        public static Amount operator *(Amount amount, int scale) => new(amount.Name, amount.Quantity * scale);

        [ForPhones] public string AsString => ToString();

        /// <summary>The amount is written in this colour.</summary>
        [ForPhones] public Color Color => Color.White;

        public override string ToString() => Quantity.ToString(CultureInfo.InvariantCulture);
    }
}
