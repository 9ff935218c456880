using System.Threading.RateLimiting;
using BobbleRally.Backend;

namespace BobbleRally.Server;

/// <summary>Ghosts come as the only file of a form, and go as they are.</summary>
/// <param name="room">How many kilobytes may come from one address.</param>
internal sealed class GhostTransfers(Service service, PartitionedRateLimiter<HttpContext> room)
{
    public async Task<IResult> Send(string id) => await service.Ghost(id) is { } ghost ? Results.Bytes(ghost) : Results.NotFound();

    /// <summary>Always content: a game whose ghost isn't wanted would only send it again.</summary>
    public async Task<IResult> Take(string token, HttpRequest request)
    {
        try
        {
            var form = await request.ReadFormAsync();
            if (form.Files is [{ Length: <= Service.k_longestGhost } file, ..] && HasRoom(request, file)) await service.Upload(token, await Read(file));
        }
        catch (Exception error) when (error is BadHttpRequestException or InvalidDataException or InvalidOperationException) { }
        return Results.Ok();
    }

    private bool HasRoom(HttpRequest request, IFormFile file)
    {
        using var lease = room.AttemptAcquire(request.HttpContext, 1 + (int)file.Length / 1024);
        return lease.IsAcquired;
    }

    private static async Task<byte[]> Read(IFormFile file)
    {
        using var bytes = new MemoryStream();
        await file.CopyToAsync(bytes);
        return bytes.ToArray();
    }
}
