namespace BobbleRally;

/// <summary>
/// What a machine signs to log in: the service's riddle, and the address that the game has called. A false service under the same host name can pass on
/// what the game and the real one say, and change it. But then its own address is signed, which the real one doesn't accept.
/// Services that haven't been updated yet want only the riddle signed, and get that, too; updated ones don't accept it. Nor can a false service get an
/// address signed by calling it a riddle, as riddles have only letters and digits.
/// </summary>
public static class LogInProof
{
    public static bool IsRiddle(string text) => text != "" && text.All(char.IsAsciiLetterOrDigit);

    /// <param name="place">The address that the game has called.</param>
    public static string Of(string riddle, string place) => $"{place} {riddle}";
}
