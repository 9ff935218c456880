using System.Globalization;

namespace BobbleRally;

/// <summary>Help from the makers of the game: a mail to them that already answers what they would ask first.</summary>
public sealed class BraskSupport : BraskSingleton<BraskSupport>
{
    /// <summary>Lets other parts of the game add details to the mail: values by name, and tags.</summary>
    public event Action<IDictionary<string, object>, ICollection<string>>? MetadataWanted;

    /// <summary>The mail of a child contains fewer details.</summary>
    public bool IsForChildren { get; set; } = true;

    /// <summary>If it is empty, no help is offered.</summary>
    public string SupportEmailAddress { get; set; } = Game.Data.SupportAddress;

    public bool IsAvailable => SupportEmailAddress != "" && !BraskCore.IsDeviceTV;

    /// <summary>The details that go into the mail, line by line. The player sees them before sending it.</summary>
    public string Describe()
    {
        var metadata = new Dictionary<string, object>();
        var tags = new List<string>();
        if (BraskBackend.Get.IsLoggedIn) metadata["player"] = BraskBackend.Get.UserId;
        MetadataWanted?.Invoke(metadata, tags);
        if (tags.Count > 0) metadata["tags"] = string.Join(", ", tags);
        foreach (var (name, value) in BraskEmail.GetDeviceDetailsMetadata()) metadata[name] = value;
        return string.Join('\n',
            metadata.Where(static entry => entry.Value is not "")
                .Select(static entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Key}: {entry.Value:0.#}")));
    }

    /// <summary>Opens the player's mail program, with room for the question above the details.</summary>
    public BraskEmail.EmailStatus ShowConversation() => BraskEmail.Send(
        SupportEmailAddress, BraskCore.GetProductName(), $"\n\n\n--\n{Describe()}");

    /// <summary>For a help desk that answers with push notifications. This game has none.</summary>
    public void RegisterDeviceToken(string token) { }
}
