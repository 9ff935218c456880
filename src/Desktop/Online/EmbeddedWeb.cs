/*
 * Sorts web requests by host: those for EmbeddedService.k_address are answered by the Service
 * inside this process, and others pass on to the inner handler. An embedded request is taken first
 * as one about promotions, then, if it is a GET, as a download of a ghost, and otherwise as an
 * upload.
 */
using System.Net;
using BobbleRally.Backend;

namespace BobbleRally.Desktop;

/// <summary>
/// What the game asks of its service over the web, ghosts and other games to show, the one inside of the game answers. All else really goes
/// there.
/// </summary>
internal sealed class EmbeddedWeb(EmbeddedService embedded) : DelegatingHandler(WebClient.Access.MakeHandler())
{
    private static readonly Uri s_here = new(EmbeddedService.k_address);

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (request.RequestUri?.Host != s_here.Host) return await base.SendAsync(request, cancellationToken);
        // Holds early requests back until the service has started. If the start failed, its
        // exception comes out here.
        var service = await embedded.Service.WaitAsync(cancellationToken);
        // "/a/b" gives the path "a/b" and the id "b".
        string path = request.RequestUri.AbsolutePath[1..], id = request.RequestUri.Segments[^1];
        if (Service.IsAboutPromotions(path))
            return Answer(await service.Promote(path, request.RequestUri.Query, await ReadText(request, cancellationToken), EmbeddedService.k_address));
        if (request.Method == HttpMethod.Get) return Answer(await service.Ghost(id));
        await service.Upload(id, await ReadFile(request, cancellationToken));
        return Answer([]);
    }

    /// <summary>
    /// Null becomes a 404, while an empty array, as after an upload, is a success without content.
    /// </summary>
    private static HttpResponseMessage Answer(byte[]? file) =>
        file == null ? new(HttpStatusCode.NotFound) : new(HttpStatusCode.OK) { Content = new ByteArrayContent(file) };

    private static Task<string> ReadText(HttpRequestMessage request, CancellationToken cancellationToken) =>
        request.Content?.ReadAsStringAsync(cancellationToken) ?? Task.FromResult("");

    /// <summary>
    /// Takes the form's first part only; without a form or a part, the upload is empty.
    /// </summary>
    private static async Task<byte[]> ReadFile(HttpRequestMessage request, CancellationToken cancellationToken) =>
        request.Content is MultipartFormDataContent form && form.FirstOrDefault() is { } file ? await file.ReadAsByteArrayAsync(cancellationToken) : [];
}
