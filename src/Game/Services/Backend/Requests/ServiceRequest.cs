namespace BobbleRally;

/// <summary>
/// A request to the online service: its name, its arguments, and how the reply is read. Each new kind of request is a class like those in this
/// folder; its callers needn't know how the service is reached.
/// </summary>
/// <param name="name">The service's name for it.</param>
public abstract class ServiceRequest<TReply>(string name)
{
    /// <summary>Exactly one of the callbacks is called, always after this method has returned.</summary>
    /// <param name="failed">Gets the service's error code and text.</param>
    public void Send(Action<TReply> answered, Action<int, string>? failed = null) =>
        BraskBackend.Get.Execute(name, Arguments, reply => answered(Read(new ResponseHelper(reply))), failed);

    protected virtual IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?>();

    /// <summary>Missing or invalid fields get a default.</summary>
    protected abstract TReply Read(ResponseHelper reply);
}
