namespace BobbleRally;

public sealed partial class Currency
{
    private void RenderDebugPanel()
    {
        foreach (var currency in Currencies)
            using (DebugGUI.Row()) RenderDebugRow(currency);
    }

    private void RenderDebugRow(BraskStore.Currency currency)
    {
        bool isFree = currency.Name == k_free;
        DebugGUI.Label($"{currency.Name}: {(isFree ? 0 : currency.Balance)}", 200);
        if (isFree) return;
        if (DebugGUI.Button("Reset")) ResetBalance(currency.Name);
        for (int step = 1; step <= 1_000_000; step *= 10)
        {
            if (DebugGUI.Button("-", 22)) RemoveFromBalance(new Amount(currency.Name, step), "Debug", "Remove Currency", useRainbow: false, logAnalytics: false);
            DebugGUI.Label($"{step}");
            if (DebugGUI.Button("+", 22)) AddToBalance(new Amount(currency.Name, step), logAnalytics: false, isPurchase: false);
        }
    }
}
