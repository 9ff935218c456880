using System.Text;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace BobbleRally;

/// <summary>
/// A service that is asked over HTTP, with a user name and a password. Every answer is heard, also that there is none: a transfer that
/// stalls is given up.
/// </summary>
public abstract class BraskCloudServices<T> : BraskSingleton<T> where T : BraskCloudServices<T>, new()
{
    /// <summary>The game's own service, unless another does this. Without one every request fails at once.</summary>
    protected virtual string GetProductionServerBaseAddress() => World.Own<ServiceAccess>().WebAddress.TrimEnd('/');

    /// <summary>User name and password, with a colon between them.</summary>
    protected virtual string GetAuthUser() => $"user:{Game.Data.ServicePassword}";

    protected string GetEndpointServerUrl(string endpoint) => $"{GetProductionServerBaseAddress()}/{endpoint}";

    /// <summary>A new one for each request, which may add to it.</summary>
    protected Dictionary<string, string> FormatAuthHeader() =>
        new() { ["Authorization"] = " Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(GetAuthUser())) };

    /// <param name="onComplete">Hears the default when there is no answer.</param>
    protected void GetRequest<TResult>(IReadOnlyDictionary<string, object?>? parms, string endpoint, JsonTypeInfo<TResult> layout,
        Action<TResult?> onComplete) =>
        Run(RestService.GetRequest(GetEndpointServerUrl(endpoint), parms, layout, onComplete, FormatAuthHeader()));

    /// <param name="onComplete">Hears whether there was an answer, and which.</param>
    protected void Post<TResult>(JsonObject request, string endpoint, JsonTypeInfo<TResult> layout, Action<bool, TResult?> onComplete) => Run(RestService.Post(
        GetEndpointServerUrl(endpoint), request, layout, response => onComplete(response.Success, response.ResultObject), FormatAuthHeader()));
}
