using Engine;

namespace BobbleRally;

/// <summary>Friends' pictures from the social network and the game services.</summary>
internal static class FriendFace
{
    private const int k_markLength = 3;

    /// <param name="source">"FB:7" is account 7 of the social network; "GP:7" and "GY:7" are accounts of game services. Other sources are pictures of the
    /// game itself, and children see only those.</param>
    /// <param name="show">Called only if there is a picture, which may take long.</param>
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
