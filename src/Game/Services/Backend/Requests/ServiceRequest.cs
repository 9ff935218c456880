namespace BobbleRally;

/// <summary>
/// One thing that the game asks the online service, with its name, what goes along and how the reply is read. A new request is a class
/// like those beside this one; nobody else needs to know how the service is spoken to.
/// </summary>
/// <param name="name">As the service knows it.</param>
public abstract class ServiceRequest<TReply>(string name)
{
    /// <summary>Exactly one of the two follows, never within the call.</summary>
    /// <param name="failed">With the service's number and text.</param>
    public void Send(Action<TReply> answered, Action<int, string>? failed = null) =>
        BraskBackend.Get.Execute(name, Arguments, reply => answered(Read(new ResponseHelper(reply))), failed);

    protected virtual IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?>();

    /// <summary>What is missing or makes no sense in it has a default.</summary>
    protected abstract TReply Read(ResponseHelper reply);
}
