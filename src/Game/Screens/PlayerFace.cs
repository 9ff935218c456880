using Engine;

namespace BobbleRally;

/// <summary>Shows the face that the player has chosen, wherever a picture stands for the player or the mascot.</summary>
internal sealed class PlayerFace : Component
{
    public static Picture Icon(string name)
    {
        var icon = Kit.Icon("face-mascot", name);
        icon.Owner.Add<PlayerFace>();
        return icon;
    }

    protected override void OnEnabled() => Owner.Require<Picture>().Sprite = Game.AvatarSprite(Game.Player.AvatarId);
}
