using System.Text.Json.Serialization;

namespace BobbleRally;

/// <summary>Where a promotion is to be shown: by itself at the start, or behind the home screen's button.</summary>
public enum PromotionContext { Invalid, Boot, Button }

public enum PromotionRequestState
{
    Idle,
    Dispatched,

    /// <summary>The service has answered.</summary>
    ReturnedSuccess,

    /// <summary>The picture is here too.</summary>
    HasConsumableResponse,

    /// <summary>The player has seen it.</summary>
    Consumed,
    ReturnedFailure,

    /// <summary>Too old, or from an earlier start that can't be gone on with.</summary>
    Invalidated,
}

/// <summary>One request for a promotion, and how far it has come.</summary>
/// <param name="tag">For several in one context.</param>
public sealed class PromotionRequest(PromotionContext context, string tag)
{
    private readonly List<Action<PromotionRequestState>> m_stateChangedObservers = [];

    public PromotionContext Context => context;
    public string Tag => tag;

    [JsonIgnore] public string Name => NameOf(context, tag);

    /// <summary>The service has answered once, or hasn't and won't.</summary>
    public bool RequestComplete { get; set; }

    public GetPromotionResponse? ResponseObject { get; set; }

    /// <summary>Who observes it hears of each change before this ends.</summary>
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

    /// <summary>Hears the present state at once, and each later one until the returned handle is disposed.</summary>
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
