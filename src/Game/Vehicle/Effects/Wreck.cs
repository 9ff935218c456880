using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The pieces that an explosion throws out. They lie ready in the vehicle, in the places that they will fly from.</summary>
internal sealed class Wreck
{
    private const float k_mostSpin = 720;

    private readonly Body m_shell;
    private readonly List<(SceneObject Piece, Vector3 Place)> m_pieces = [];

    /// <param name="shell">The shell whose place and speed the pieces take over.</param>
    public Wreck(Body shell, SceneObject? group)
    {
        m_shell = shell;
        foreach (var piece in group?.Children ?? []) m_pieces.Add((piece, shell.Owner.Pose.ToLocal(piece.Position)));
        PutAway();
    }

    public void ThrowOut()
    {
        foreach (var (piece, place) in m_pieces)
            if (!piece.IsSwitchedOn) ThrowOut(piece, place);
    }

    public void PutAway()
    {
        foreach (var (piece, _) in m_pieces) piece.SetActive(false);
    }

    private void ThrowOut(SceneObject piece, Vector3 place)
    {
        var shell = m_shell.Owner.Pose;
        piece.Pose = shell with { Position = shell.ToWorld(place) };
        piece.SetActive(true);
        piece.Jump();
        if (piece.Get<Body>() is not { } body) return;
        body.Velocity = m_shell.Velocity;
        body.AngularVelocity = m_shell.World.Random.Between(-k_mostSpin, k_mostSpin);
    }
}
