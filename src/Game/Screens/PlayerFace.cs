using Engine;

namespace BobbleRally;

/// <summary>Shows who the player is, wherever a picture stands for the player or the mascot.</summary>
internal sealed class PlayerFace : Component
{
    public static Picture Icon(string name)
    {
        var icon = Kit.Icon("face-mascot", name);
        icon.Owner.Add<PlayerFace>();
        return icon;
    }

    protected override void OnEnabled() => Owner.Require<Picture>().Sprite = Game.Player.AvatarTexture;
}
