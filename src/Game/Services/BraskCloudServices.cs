using System.Text;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace BobbleRally;

/// <summary>
/// Base for services that are reached over HTTP with a user name and a password. Callbacks are always called, also when there is no answer: a
/// transfer that stalls is cancelled.
/// </summary>
public abstract class BraskCloudServices<T> : BraskSingleton<T> where T : BraskCloudServices<T>, new()
{
    /// <summary>The web address of the game's online service, unless a subclass names another. Without an address every request fails at once.</summary>
    protected virtual string GetProductionServerBaseAddress() => World.Own<ServiceAccess>().WebAddress.TrimEnd('/');

    /// <summary>"name:password"</summary>
    protected virtual string GetAuthUser() => $"user:{Game.Data.ServicePassword}";

    protected string GetEndpointServerUrl(string endpoint) => $"{GetProductionServerBaseAddress()}/{endpoint}";

    /// <summary>A new dictionary for each request, to which the caller may add.</summary>
    protected Dictionary<string, string> FormatAuthHeader() =>
        new() { ["Authorization"] = " Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(GetAuthUser())) };

    /// <param name="onComplete">Gets the default when there is no answer.</param>
    protected void GetRequest<TResult>(
        IReadOnlyDictionary<string, object?>? parms, string endpoint, JsonTypeInfo<TResult> layout, Action<TResult?> onComplete) =>
        Run(RestService.GetRequest(GetEndpointServerUrl(endpoint), parms, layout, onComplete, FormatAuthHeader()));

    /// <param name="onComplete">Gets whether there was an answer, and the answer.</param>
    protected void Post<TResult>(JsonObject request, string endpoint, JsonTypeInfo<TResult> layout, Action<bool, TResult?> onComplete) =>
        Run(RestService.Post(
            GetEndpointServerUrl(endpoint), request, layout,
            response => onComplete(response.Success, response.ResultObject),
            FormatAuthHeader()));
}
