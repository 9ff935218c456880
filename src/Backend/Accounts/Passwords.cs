using System.Security.Cryptography;
using System.Text.Json.Nodes;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Accounts;

/// <summary>
/// Accounts with a name and a password. Passwords are slow to check on purpose, so that happens outside of the database's work: there, other
/// players would wait for it.
/// </summary>
internal static class Passwords
{
    private const int k_rounds = 210_000, k_saltLength = 16, k_hashLength = 32;
    private const int k_shortest = 8, k_mostAtOnce = 2;

    // Even while many passwords are being guessed, there is processor time left for players.
    private static readonly SemaphoreSlim s_free = new(k_mostAtOnce);

    public static JsonObject Register(Call call)
    {
        string name = call.Arguments.Text(LogInField.k_userName);
        if (call.Session.Any($"SELECT 1 FROM passwords WHERE user_name = {name}")) throw new Refusal("The name is taken.");
        string player = Players.Create(call, call.Arguments.TextOrNull(PlayerField.k_displayName));
        call.Session.Run($"INSERT INTO passwords (user_name, player, hash) VALUES ({name}, {player}, {call.PasswordHash})");
        return Players.Welcome(call, player, isNew: true);
    }

    public static JsonObject LogIn(Call call) =>
        Players.Welcome(call, call.Session.Text($"SELECT player FROM passwords WHERE user_name = {call.Arguments.Text(LogInField.k_userName)}")!, isNew: false);

    public static async Task<string> Hash(Arguments arguments)
    {
        string password = arguments.Text(LogInField.k_password);
        if (password.Length < k_shortest) throw new Refusal($"A password has at least {k_shortest} characters.");
        byte[] salt = RandomNumberGenerator.GetBytes(k_saltLength);
        return Convert.ToHexString([.. salt, .. await Stretch(password, salt)]);
    }

    /// <summary>An unknown name takes as long as a wrong password, and gets the same answer: so nobody can find out which names exist.</summary>
    public static async Task Check(Database database, Arguments arguments)
    {
        string name = arguments.Text(LogInField.k_userName), password = arguments.Text(LogInField.k_password);
        string? stored = await database.Run(session => session.Text($"SELECT hash FROM passwords WHERE user_name = {name}"));
        byte[] known = Convert.FromHexString(stored ?? new string('0', 2 * (k_saltLength + k_hashLength)));
        byte[] given = await Stretch(password, known[..k_saltLength]);
        if (!CryptographicOperations.FixedTimeEquals(known.AsSpan(k_saltLength), given))
            throw new Refusal("Name and password don't match.", RefusalCode.k_unknownPlayer);
    }

    private static async Task<byte[]> Stretch(string password, byte[] salt)
    {
        await s_free.WaitAsync();
        try { return Rfc2898DeriveBytes.Pbkdf2(password, salt, k_rounds, HashAlgorithmName.SHA256, k_hashLength); }
        finally { s_free.Release(); }
    }
}
