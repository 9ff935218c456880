using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Accounts;

/// <summary>Most players are known again by their machine. It signs a riddle, and the service knows only the public key to that.</summary>
internal static class Devices
{
    public const string k_provider = "device";

    private const int k_longestPlace = 400;

    /// <summary>Checking a signature takes a moment, so it happens outside of the database's work: there, other players would wait for it.</summary>
    public static void Check(Arguments arguments, Line line, DateTimeOffset now)
    {
        string key = arguments.Text(LogInField.k_publicKey);
        if (line.TakeRiddle(now) is not { } riddle || arguments.TextOrNull(LogInField.k_signedPlace) is not { } signature)
            throw new Refusal("The game has to sign this riddle.", RefusalCode.k_isUnsigned, new() { [LogInField.k_riddle] = line.MakeRiddle(now) });
        string place = arguments.Text(LogInField.k_place, k_longestPlace);
        if (!DeviceIdentity.HasSigned(key, LogInProof.Of(riddle, place), signature)) throw new Refusal("The signature doesn't belong to this key.");
        if (!Uri.TryCreate(place, UriKind.Absolute, out var address) || !line.IsAt(address)) throw new Refusal($"This service isn't at {place}.");
    }

    public static JsonObject LogIn(Call call)
    {
        string device = Name(call, call.Arguments.Text(LogInField.k_publicKey));
        if (Identities.Find(call, k_provider, device) is { } known) return Players.Welcome(call, known, isNew: false);
        string player = Players.Create(call, call.Arguments.TextOrNull(PlayerField.k_displayName));
        Identities.Link(call, k_provider, device, player);
        return Players.Welcome(call, player, isNew: true);
    }

    /// <summary>Others can find out a machine's id, which some games send. Only together with the key it says who somebody is.</summary>
    public static string Name(Call call, string publicKey) => $"{call.Arguments.TextOrNull(LogInField.k_deviceId)}:{publicKey}";
}
