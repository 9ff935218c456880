using System.Diagnostics.CodeAnalysis;
using BobbleRally.Desktop;
using Engine;

namespace BobbleRally.Studio;

/// <summary>The game's own service for a world that runs faster than the clock: each answer is waited for, so none comes too late.</summary>
internal sealed class PromptService : IServiceConnection
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("bobble-rally-");
    private readonly EmbeddedService m_service;
    private int m_awaited;

    public PromptService(TimeProvider clock) =>
        m_service = new EmbeddedService(m_folder.FullName, Drive.Setup.ContentFolder, Drive.Setup.Log) { Clock = clock };

    /// <summary>The service ends together with the world.</summary>
    public void Join(World world)
    {
        var access = world.Own<ServiceAccess>();
        access.Connection = this;
        access.WebAddress = EmbeddedService.k_address;
        world.Own<WebClient.Access>().Handler = new EmbeddedWeb(m_service);
    }

    public string Address => m_service.Address;

    public int Line => m_service.Line;

    public void Open()
    {
        m_service.Open();
        m_service.Service.Wait();
    }

    public void Close() => m_service.Close();

    public void Send(string message)
    {
        m_awaited++;
        m_service.Send(message);
    }

    public bool TryReceive([MaybeNullWhen(false)] out IReadOnlyDictionary<string, object?> message)
    {
        while (!m_service.TryReceive(out message))
        {
            if (m_awaited == 0) return false;
            Thread.Sleep(1);
        }
        m_awaited = Math.Max(m_awaited - 1, 0);
        return true;
    }

    public void Dispose()
    {
        m_service.Dispose();
        m_folder.Delete(recursive: true);
    }
}
