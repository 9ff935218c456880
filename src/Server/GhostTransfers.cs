using BobbleRally.Backend;

namespace BobbleRally.Server;

/// <summary>Ghosts come as the only file of a form, and go as they are.</summary>
internal sealed class GhostTransfers(Service service, Func<HttpContext, IAllowance> allowanceOf)
{
    public async Task<IResult> Send(string id) => await service.Ghost(id) is { } ghost ? Results.Bytes(ghost) : Results.NotFound();

    /// <summary>Always content: a game whose ghost isn't wanted would only send it again.</summary>
    public async Task<IResult> Take(string token, HttpRequest request)
    {
        try
        {
            var form = await request.ReadFormAsync();
            if (form.Files is [{ Length: <= Service.k_longestGhost } file, ..] && allowanceOf(request.HttpContext).TakeRoom((int)file.Length))
                await service.Upload(token, await Read(file));
        }
        catch (Exception error) when (error is BadHttpRequestException or InvalidDataException or InvalidOperationException) { }
        return Results.Ok();
    }

    private static async Task<byte[]> Read(IFormFile file)
    {
        using var bytes = new MemoryStream();
        await file.CopyToAsync(bytes);
        return bytes.ToArray();
    }
}
