using Engine;

namespace BobbleRally;

/// <summary>What a friend looks like in the social network, or to game services.</summary>
internal static class FriendFace
{
    private const int k_markLength = 3;

    /// <param name="source">"FB:7" is account 7 in the network, "GP:7" and "GY:7" are one of game services. Other pictures are the game's own, and
    /// children see no others.</param>
    /// <param name="show">Hears of it only when there is one, and perhaps much later.</param>
    public static void Fetch(string source, Action<Sprite> show)
    {
        if (ProviderOf(source) is not { } provider || Game.Player.IsChild) return;
        Game.Manager<ProfilePictures>().Get(provider, source[k_markLength..], picture =>
        {
            if (picture != null) show(new Sprite(picture));
        });
    }

    private static BraskSocial.ESocialProvider? ProviderOf(string source) => source switch
    {
        ['F', 'B', ':', ..] => BraskSocial.ESocialProvider.k_eFacebook,
        ['G', 'P' or 'Y', ':', ..] => BraskSocial.ESocialProvider.k_eGooglePlayGameServices,
        _ => null,
    };
}
