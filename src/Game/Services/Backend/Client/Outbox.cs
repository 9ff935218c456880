using System.Text;
using Engine;

namespace BobbleRally;

/// <summary>Requests that must reach the service even if the game ends first. They are saved in a file, so none may contain a password or a token.</summary>
internal sealed class Outbox
{
    private const int k_most = 50, k_mostBytes = 64 << 20;

    private readonly World m_world;
    private readonly SafeFile? m_file;
    private readonly List<ClientRequest> m_requests;

    public Outbox(World world)
    {
        m_world = world;
        if (world.DataFolder is { } folder) m_file = new SafeFile(Path.Combine(folder, "outbox.json"));
        m_requests = Read();
    }

    /// <summary>All that haven't been answered yet, also from earlier starts of the game.</summary>
    public IReadOnlyList<ClientRequest> Requests => m_requests;

    public void Add(ClientRequest request)
    {
        string fields = ServiceJson.Write(request.Fields);
        m_requests.RemoveAll(kept => IsForSame(kept, request) && kept.Kind == request.Kind && ServiceJson.Write(kept.Fields) == fields);
        m_requests.Add(request);
        // What others are still to hear stays.
        if (m_requests.Count(kept => IsForSame(kept, request)) > k_most) m_requests.RemoveAt(m_requests.FindIndex(kept => IsForSame(kept, request)));
        Write();
    }

    public void Remove(ClientRequest request)
    {
        if (m_requests.RemoveAll(kept => kept.Id == request.Id) > 0) Write();
    }

    private static bool IsForSame(ClientRequest kept, ClientRequest request) => kept.Service == request.Service && kept.Player == request.Player;

    private List<ClientRequest> Read() => (m_file == null ? null : m_world.DiskReader.Read(m_file, Understand, k_mostBytes)) ?? [];

    private List<ClientRequest> Understand(byte[] content)
    {
        var requests = new ResponseHelper(ServiceJson.Read(Encoding.UTF8.GetString(content))).GetList<object>("requests");
        return [.. requests.OfType<IReadOnlyDictionary<string, object?>>().Select(Read)];
    }

    private ClientRequest Read(IReadOnlyDictionary<string, object?> kept)
    {
        var reader = new ResponseHelper(kept);
        return new(reader.GetString("kind", ""), kept.GetValueOrDefault("fields") as Dictionary<string, object?> ?? [], null)
        {
            Id = reader.GetString("id", ""),
            Player = reader.GetString("player", ""),
            // Older games didn't write it down. It was the service that the player still uses.
            Service = reader.GetString("service", m_world.Own<ServiceAccess>().Address),
            IsDurable = true,
            IsKept = true,
        };
    }

    private void Write()
    {
        // Another program held them at the start.
        if (m_file is { IsUnread: true }) m_requests.InsertRange(0, Read());
        var requests = m_requests.ConvertAll(request => new Dictionary<string, object?>
        {
            ["id"] = request.Id, ["service"] = request.Service, ["player"] = request.Player, ["kind"] = request.Kind, ["fields"] = request.Fields,
        });
        if (m_file == null) return;
        m_world.DiskWriter.Write(m_file, Encoding.UTF8.GetBytes(ServiceJson.Write(new Dictionary<string, object?> { ["requests"] = requests })));
    }
}
