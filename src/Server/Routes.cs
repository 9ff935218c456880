/*
 * Ties web addresses to the service and decides what each caller gets. Every call passes Guard
 * first, which limits the rate and turns database failures into a status. A game then opens a
 * WebSocket at the root, where Connect keeps a PlayerConnection that sends each request through
 * Answer; browsers get the invitation page, and ghosts go by plain HTTP. The Line made in Connect
 * is shared by the service and the connection, which reads the player from it after each answer.
 */
using System.Data.Common;
using System.Diagnostics;
using System.Net;
using BobbleRally.Backend;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Server;

/// <summary>What can be asked, and where: by games, on a line that stays open, and by the operator.</summary>
internal sealed class Routes(Service service, Database database, Connections connections, Neighbourhood neighbourhood, Figures figures, DatabaseWatch watch,
    InvitationPage invitations, Whereabouts whereabouts)
{
    public void AddTo(WebApplication web)
    {
        var ghosts = new GhostTransfers(service, call => neighbourhood.AllowanceOf(AddressOf(call)));
        // ServiceHost puts the forwarded headers before this, so Guard already sees the player's
        // address and not that of a named proxy.
        web.Use(Guard);
        web.Map("/", call => Connect(call, web.Lifetime.ApplicationStopping));
        web.MapGet("/{code:length(8)}", ExplainInvitation);
        web.MapGet("/ghosts/{id}", ghosts.Send);
        web.MapPost("/uploads/{token}", ghosts.Take);
        web.Map("/promotion/{**rest}", Promote);
        web.MapGet("/health", TellHealth);
        // Without the cast this would bind as a RequestDelegate, and the IResult would be dropped
        // instead of written.
        web.MapGet("/figures", (Delegate)TellFigures);
    }

    private static IPAddress AddressOf(HttpContext call) => call.Connection.RemoteIpAddress ?? IPAddress.Loopback;

    /// <summary>The address under which this player's game has found the service.</summary>
    private static string AddressFor(HttpRequest request) => $"{request.Scheme}://{request.Host}/";

    private async Task Guard(HttpContext call, RequestDelegate answer)
    {
        if (!neighbourhood.MayCall(AddressOf(call)))
        {
            call.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        // Once a response has started its status can't change, so a later database error passes
        // on.
        try { await answer(call); }
        catch (DbException error) when (!call.Response.HasStarted)
        {
            watch.Hear(error);
            call.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
        }
    }

    private async Task Connect(HttpContext call, CancellationToken stopping)
    {
        if (!call.WebSockets.IsWebSocketRequest)
        {
            await ExplainInvitation(call);
            return;
        }
        // Taken before the socket is accepted, while a status can still be sent. Disposal runs
        // backwards: the connection leaves the list, then the socket closes, and last the place is
        // free for another.
        using var place = neighbourhood.Stay(AddressOf(call));
        if (!place.IsAcquired)
        {
            call.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        var line = new Line(AddressFor(call.Request), neighbourhood.AllowanceOf(AddressOf(call))) { IsAt = place => whereabouts.Has(place, call) };
        using var socket = await call.WebSockets.AcceptWebSocketAsync();
        await using var connection = new PlayerConnection(socket, connections, line, request => Answer(request, line));
        await connection.Serve(stopping);
    }

    private Task ExplainInvitation(HttpContext call)
    {
        call.Response.ContentType = "text/html; charset=utf-8";
        string invitation = AddressFor(call.Request) + call.Request.RouteValues["code"];
        return call.Response.WriteAsync(invitations.Write(invitation, call.Request.Headers.AcceptLanguage.ToString()));
    }

    private async Task<string> Answer(string request, Line line)
    {
        // Times the service alone, without the waiting for pace or the sending. A request that
        // throws isn't counted.
        long start = Stopwatch.GetTimestamp();
        string reply = await service.Answer(request, line);
        figures.Answer(Stopwatch.GetElapsedTime(start));
        return reply;
    }

    private async Task<IResult> Promote(HttpRequest request)
    {
        using var body = new StreamReader(request.Body);
        // The path loses only its first slash: "/promotion/a/b" goes on as "promotion/a/b". The
        // query keeps its question mark.
        byte[]? answer = await service.Promote(request.Path.Value![1..], request.QueryString.Value ?? "", await body.ReadToEndAsync(), AddressFor(request));
        return answer == null ? Results.NotFound() : Results.Bytes(answer);
    }

    /// <summary>For load balancers, and for programs that wake the operator when something is wrong.</summary>
    private async Task<IResult> TellHealth() =>
        await watch.IsWell() ? Results.Text("The service is well.\n")
            : Results.Text("The database saves nothing.\n", statusCode: StatusCodes.Status503ServiceUnavailable);

    /// <summary>Only the operator may read them.</summary>
    private async Task<IResult> TellFigures(HttpContext call) =>
        neighbourhood.IsTrusted(AddressOf(call)) ? Results.Text(figures.Describe(await watch.IsWell() ? await database.Measure() : 0)) : Results.NotFound();
}
