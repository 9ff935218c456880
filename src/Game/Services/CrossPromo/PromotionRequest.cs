using System.Text.Json.Serialization;

namespace BobbleRally;

/// <summary>Where a promotion is shown: by itself after the start, or behind a button of the home screen.</summary>
public enum PromotionContext { Invalid, Boot, Button }

public enum PromotionRequestState
{
    Idle,
    Dispatched,

    /// <summary>The service has answered.</summary>
    ReturnedSuccess,

    /// <summary>The picture has arrived, too.</summary>
    HasConsumableResponse,

    /// <summary>The player has seen it.</summary>
    Consumed,
    ReturnedFailure,

    /// <summary>Too old, or left over from an earlier run in a state that can't be continued.</summary>
    Invalidated,
}

/// <summary>A request for a promotion, and how far it has come.</summary>
/// <param name="tag">Tells apart several requests for the same context.</param>
public sealed class PromotionRequest(PromotionContext context, string tag)
{
    private readonly List<Action<PromotionRequestState>> m_stateChangedObservers = [];

    public PromotionContext Context => context;
    [ForPhones] public string Tag => tag;

    [JsonIgnore] public string Name => NameOf(context, tag);

    /// <summary>The service has answered, or the request has failed.</summary>
    public bool RequestComplete { get; set; }

    public GetPromotionResponse? ResponseObject { get; set; }

    /// <summary>Observers are told of each change before the setter returns.</summary>
    public PromotionRequestState State
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var observer in m_stateChangedObservers.ToArray()) observer(value);
        }
    }

    public static string NameOf(PromotionContext context, string tag) => $"{context}|{tag}";

    /// <summary>Calls the observer with the present state at once, and with each later one until the returned handle is disposed.</summary>
    public IDisposable ObserveState(Action<PromotionRequestState> observer)
    {
        m_stateChangedObservers.Add(observer);
        observer(State);
        return new PromotionRequestStateObserverDisposable(this, observer);
    }

    private sealed class PromotionRequestStateObserverDisposable(PromotionRequest request, Action<PromotionRequestState> listener) : IDisposable
    {
        private bool m_isDisposed;

        public void Dispose()
        {
            if (!m_isDisposed) request.m_stateChangedObservers.Remove(listener);
            m_isDisposed = true;
        }
    }
}
