using System.Diagnostics.CodeAnalysis;

namespace BobbleRally;

/// <summary>
/// Carries messages to the online service and back, as JSON texts. The service may run inside the game or elsewhere. The connection works on threads
/// of its own; the game looks once a frame for new messages.
/// </summary>
public interface IServiceConnection : IDisposable
{
    /// <summary>Identifies the service. The same player has a different account on each.</summary>
    string Address { get; }

    /// <summary>Changes each time the connection is established; 0 while there is none.</summary>
    int Line { get; }

    void Open();

    void Close();

    /// <summary>Messages sent while there is no connection are lost.</summary>
    void Send(string message);

    bool TryReceive([MaybeNullWhen(false)] out string message);
}

/// <summary>How this game reaches the online service. The program that starts the game sets it; without a connection the game is played offline.</summary>
public sealed class ServiceAccess
{
    public IServiceConnection? Connection { get; set; }

    /// <summary>The same service over HTTP, with a slash at the end. Empty without one.</summary>
    public string WebAddress { get; set; } = "";

    /// <summary>True while the game is still loading: connecting would slow that down.</summary>
    public bool IsTooEarly { get; set; }
}
