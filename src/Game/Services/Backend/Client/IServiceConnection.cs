using System.Diagnostics.CodeAnalysis;

namespace BobbleRally;

/// <summary>
/// Carries messages to the online service and back: JSON texts, whether the service runs in this game or elsewhere. It works on threads of
/// its own, and the game looks in each frame what has come.
/// </summary>
public interface IServiceConnection : IDisposable
{
    /// <summary>Which service it is. Players are somebody else on each.</summary>
    string Address { get; }

    /// <summary>Another number each time that the service comes within reach; 0 while it isn't.</summary>
    int Line { get; }

    void Open();

    void Close();

    /// <summary>What is sent while there is no line is lost.</summary>
    void Send(string message);

    bool TryReceive([MaybeNullWhen(false)] out string message);
}

/// <summary>How this game reaches the service. Whoever starts the game decides; without a connection it plays offline.</summary>
public sealed class ServiceAccess
{
    public IServiceConnection? Connection { get; set; }

    /// <summary>Where the same service answers over HTTP, with a slash at the end. Empty without one.</summary>
    public string WebAddress { get; set; } = "";

    /// <summary>The game is still being built, and needs the machine for itself.</summary>
    public bool IsTooEarly { get; set; }
}
