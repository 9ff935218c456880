using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>
/// A player who starts the game a second time wants to see it. So the second one rings at the first, which opens its window; one that is just being
/// closed doesn't answer.
/// </summary>
internal sealed class Doorbell : IDisposable
{
    private const PipeOptions k_ownPlayer = PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous;
    private const int k_look = 50;      // milliseconds

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(2);

    private readonly CancellationTokenSource m_end = new();

    public Doorbell(string folder, World world) => _ = Task.Run(() => Answer(NameOf(folder), world));

    /// <summary>True when a game that plays in this folder has opened its window.</summary>
    public static bool Ring(string folder)
    {
        try
        {
            using var line = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.In, k_ownPlayer);
            line.Connect(k_look);
            using var patience = new CancellationTokenSource(s_patience);
            return line.ReadAsync(new byte[1], patience.Token).AsTask().Result == 1;
        }
        catch (Exception error) when (error is IOException or TimeoutException or UnauthorizedAccessException or AggregateException) { return false; }
    }

    public void Dispose() => m_end.Cancel();

    private async Task Answer(string name, World world)
    {
        try
        {
            while (true)
            {
                using var line = new NamedPipeServerStream(name, PipeDirection.Out, NamedPipeServerStream.MaxAllowedServerInstances,
                    PipeTransmissionMode.Byte, k_ownPlayer);
                await line.WaitForConnectionAsync(m_end.Token);
                await Open(world, line);
            }
        }
        // Without it, a second start says in words what is the matter.
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or OperationCanceledException) { }
    }

    private static async Task Open(World world, NamedPipeServerStream line)
    {
        var isOpen = new TaskCompletionSource();
        world.Post(() =>
        {
            world.Screen.ComeBack();
            isOpen.TrySetResult();
        });
        try
        {
            await isOpen.Task.WaitAsync(s_patience);
            await line.WriteAsync(new byte[1]);
        }
        catch (Exception error) when (error is IOException or TimeoutException) { }     // the other game waits no longer, or this one is ending
    }

    private static string NameOf(string folder) =>
        $"BobbleRally-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(FollowLinks(folder))))[..16]}";

    // The player may come through a link to the folder, or to one above it.
    private static string FollowLinks(string folder)
    {
        if (Path.GetDirectoryName(folder) is not { } above) return folder;
        string path = Path.Combine(FollowLinks(above), Path.GetFileName(folder));
        return Directory.ResolveLinkTarget(path, returnFinalTarget: true) is { } target ? FollowLinks(target.FullName) : path;
    }
}
