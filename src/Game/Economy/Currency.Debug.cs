/*
 * Draws the developers' wallet panel, one row per currency, with buttons that go through the
 * wallet's own methods, so its limits and change events hold for test money too.
 */
namespace BobbleRally;

public sealed partial class Currency
{
    private static readonly (string Name, int Amount)[] s_debugSteps =
        [("1", 1), ("10", 10), ("100", 100), ("1k", 1000), ("10k", 10_000), ("100k", 100_000), ("1M", 1_000_000)];

    private void RenderDebugPanel()
    {
        if (DebugGUI.Button("Max all")) MaxAllCurrencies();
        foreach (var currency in Currencies)
            using (DebugGUI.Row()) RenderDebugRow(currency);
    }

    private void RenderDebugRow(BraskStore.Currency currency)
    {
        bool isFree = currency.Name == k_free;
        DebugGUI.Label($"{currency.Name}: {(isFree ? 0 : currency.Balance)}", 200);
        if (isFree) return;
        if (DebugGUI.Button("Reset")) ResetBalance(currency.Name);
        foreach (var (name, step) in s_debugSteps)
        {
            // Paying takes all or nothing: with a balance of 50, the step of 100 leaves 50.
            if (DebugGUI.Button("-", 22))
                RemoveFromBalance(new Amount(currency.Name, step), "Debug", "Remove Currency", useRainbow: false, logAnalytics: false);
            DebugGUI.Label(name);
            // What doesn't fit under the maximum is cut off. For Coins this also raises the
            // lifetime earnings, which the other button doesn't lower again.
            if (DebugGUI.Button("+", 22)) AddToBalance(new Amount(currency.Name, step), logAnalytics: false, isPurchase: false);
        }
    }
}
