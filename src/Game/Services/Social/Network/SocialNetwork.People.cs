using System.Globalization;
using Engine;

namespace BobbleRally;

internal sealed partial class SocialNetwork
{
    /// <summary>Those who play this game, too. None before the log-in.</summary>
    private List<IReadOnlyDictionary<string, object?>>? m_friends;

    public override int NumFriends => m_friends?.Count ?? -1;

    private static int PictureSize => World.Current.Quality < 2 ? 64 : 128;

    private static string UserFields => string.Create(CultureInfo.InvariantCulture, $"id,name,gender,locale,picture.width({PictureSize}).height({PictureSize})");

    public override string? FriendId(int nFriendIndex) => m_friends?.ElementAtOrDefault(nFriendIndex) is { } friend ? TextOf(friend, "id") : null;

    public override void FetchPicture(string sUserId, Action<byte[]?> action) => FetchFile(
        string.Create(CultureInfo.InvariantCulture, $"/v4.0/{Uri.EscapeDataString(sUserId)}/picture?type=square&height={PictureSize}&width={PictureSize}"), action);

    private static List<IReadOnlyDictionary<string, object?>> ReadFriends(IReadOnlyDictionary<string, object?> me) =>
        me.GetValueOrDefault("friends") is IReadOnlyDictionary<string, object?> friends
            ? [.. ListOf(friends, "data").Where(static friend => bool.TryParse(friend.GetValueOrDefault("installed")?.ToString(), out bool plays) && plays && TextOf(friend, "id") != "")]
            : [];

    private static void Describe(BraskSocial.User user, IReadOnlyDictionary<string, object?> data)
    {
        user.Locale = TextOf(data, "locale");
        user.Gender = TextOf(data, "gender") switch
        {
            "" => BraskSocial.ESocialUserGender.k_eUnknown,
            "female" => BraskSocial.ESocialUserGender.k_eFemale,
            _ => BraskSocial.ESocialUserGender.k_eMale,
        };
    }

    private BraskSocial.User UserOf(IReadOnlyDictionary<string, object?> data)
    {
        var user = Social.GetAddUser(Kind, TextOf(data, "id"), TextOf(data, "name"));
        if (user != Social.PlayerUser) Describe(user, data);
        return user;
    }

    private void FetchPictures()
    {
        if (!m_settings.DownloadsPictures) return;
        foreach (var friend in m_friends ?? []) UserOf(friend);
        FetchMissingPictures();
    }

    private void FetchFile(string address, Action<byte[]?> answered)
    {
        var patience = new Patience<byte[]?>(answered);
        client.GetPicture(address, patience.Answer);
        Social.Run(patience.End(k_patience, null));
    }
}
