using System.Security.Cryptography;

namespace BobbleRally.Backend.Accounts;

internal static class Secrets
{
    /// <summary>A text that nobody can guess, and that nothing else is called.</summary>
    public static string Random() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
}
