using System.Diagnostics.CodeAnalysis;

namespace BobbleRally;

/// <summary>
/// Carries messages to the online service and back. The service may run inside the game or elsewhere. The connection works on threads of its own, on
/// which it also reads what has come; the game looks once a frame for new messages.
/// </summary>
public interface IServiceConnection : IDisposable
{
    /// <summary>Identifies the service. The same player has a different account on each.</summary>
    string Address { get; }

    /// <summary>Where the game calls the service, as it signs when the player logs in.</summary>
    string Place => ServiceAccess.k_inside;

    /// <summary>Friends can be at this service, too.</summary>
    bool HasOthers => true;

    /// <summary>Changes each time the connection is established; 0 while there is none.</summary>
    int Line { get; }

    void Open();

    void Close();

    /// <param name="message">As JSON. It is lost while there is no connection.</param>
    void Send(string message);

    /// <param name="message">As <see cref="ServiceJson"/> reads it.</param>
    bool TryReceive([MaybeNullWhen(false)] out IReadOnlyDictionary<string, object?> message);
}

/// <summary>How this game reaches the online service. The program that starts the game sets it; without a connection the game is played offline.</summary>
public sealed class ServiceAccess
{
    /// <summary>The service inside of the game over HTTP.</summary>
    public const string k_inside = "http://embedded.invalid/";

    public IServiceConnection? Connection { get; set; }

    /// <summary>The same service over HTTP, with a slash at the end. Empty without one.</summary>
    public string WebAddress { get; set; } = "";

    /// <summary>Where the service is, if it runs on another machine.</summary>
    public Uri? Place { get; private set; }

    /// <summary>
    /// Tells this service from all others. What is saved or owed to it stands under this name. Unlike <see cref="IServiceConnection.Address"/>, it
    /// also changes with the port: another service on the same machine gets none of it.
    /// </summary>
    public string Address => Place?.AbsoluteUri ?? Connection?.Address ?? "";

    /// <summary>Makes the connection to such a place; without one, to the service inside of the game. Null: players can't choose.</summary>
    public Func<Uri?, IServiceConnection>? Connect { get; set; }

    /// <summary>Uses the service at this place, or the one inside of the game.</summary>
    public void Choose(Uri? place)
    {
        Connection = Connect!(place);
        WebAddress = place?.AbsoluteUri ?? k_inside;
        Place = place;
    }
}
