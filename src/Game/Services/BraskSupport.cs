using System.Globalization;

namespace BobbleRally;

/// <summary>Help from the makers: a mail to them that already says what they would ask first.</summary>
public sealed class BraskSupport : BraskSingleton<BraskSupport>
{
    /// <summary>Adds what the rest of the game knows: values by name, and tags.</summary>
    public event Action<IDictionary<string, object>, ICollection<string>>? MetadataWanted;

    /// <summary>Asks them for less.</summary>
    public bool IsForChildren { get; set; } = true;

    /// <summary>Empty: nobody answers, so nothing should offer it.</summary>
    public string SupportEmailAddress { get; set; } = Game.Data.SupportAddress;

    public bool IsAvailable => SupportEmailAddress != "" && !BraskCore.IsDeviceTV;

    /// <summary>What goes along with the mail, line by line. The player sees it before.</summary>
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

    /// <summary>In the player's mail program, with room for the question above what goes along.</summary>
    public BraskEmail.EmailStatus ShowConversation() => BraskEmail.Send(
        SupportEmailAddress, BraskCore.GetProductName(), $"\n\n\n--\n{Describe()}");

    /// <summary>For a help desk that sends its answers as messages of the system.</summary>
    public void RegisterDeviceToken(string token) { }
}
