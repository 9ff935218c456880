using Engine;

namespace BobbleRally.Tests;

/// <summary>A player with the game's own client, but without the rest of the game. Several can play on one thread.</summary>
internal sealed class OnlinePlayer : IDisposable
{
    // Frames are so short here that seconds of the game pass very quickly. So only the tests' patience counts.
    private const float k_gamePatience = 1e6f;

    public OnlinePlayer(string name, IServiceConnection connection, HttpMessageHandler? web = null, string? folder = null)
    {
        World = new World(new WorldSetup { DataFolder = folder, Log = (_, _) => { } });
        World.Own<ServiceAccess>().Connection = connection;
        World.Own<WebClient.Access>().Handler = web;
        using var visit = World.Enter();
        bool isIn = false;
        BraskBackend.Get.Init(new GameSparksBackend());
        BraskBackend.Get.DefaultTimeout = k_gamePatience;
        BraskBackend.Get.ServerLogInSuccess += _ => isIn = true;
        BraskBackend.Get.ConnectionStateChanged += isUp =>
        {
            if (isUp) BraskBackend.Get.LogInWithDeviceId("", name);
        };
        Wait(() => isIn);
    }

    public World World { get; }

    public string Id
    {
        get
        {
            using var visit = World.Enter();
            return BraskBackend.Get.UserId;
        }
    }

    /// <returns>The service's answer as JSON, or "error" with the number of the reason.</returns>
    public string Ask(string name, string arguments)
    {
        string? answer = null;
        using var visit = World.Enter();
        BraskBackend.Get.Execute(
            name,
            ServiceJson.Read(arguments),
            reply => answer = reply == null ? "nothing" : ServiceJson.Write(reply),
            (code, _) => answer = $"error {code}");
        Wait(() => answer != null);
        return answer!;
    }

    public byte[] Transfer(Func<WebTransfer> begin)
    {
        using var visit = World.Enter();
        using var transfer = begin();
        Wait(() => transfer.IsOver);
        Assert.Null(transfer.Error);
        return transfer.Bytes;
    }

    public void Wait(Func<bool> isOver) => Patience.Await(isOver, World.Frame);

    public void Dispose() => World.Dispose();
}
