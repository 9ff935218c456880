using Engine;

namespace BobbleRally;

/// <summary>What a friend looks like in the social network.</summary>
internal static class FriendFace
{
    private const string k_network = "FB:";

    /// <param name="source">"FB:7" is account 7 there. Other pictures are the game's own, and children see no others.</param>
    /// <param name="show">Hears of it only when there is one, and perhaps much later.</param>
    public static void Fetch(string source, Action<Sprite> show)
    {
        if (!source.StartsWith(k_network, StringComparison.Ordinal) || Game.Player.IsChild) return;
        Game.GetFacebookProfilePic(source[k_network.Length..], picture =>
        {
            if (picture != null) show(new Sprite(picture));
        });
    }
}
