using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Better tyres are wider, never larger. They grow outwards, or they would rub on the body.</summary>
internal sealed class TyreWidth : Component
{
    private const float k_half = 0.23f;      // of most

    private static readonly float[] s_shares = [1, 1.15f, 1.32f, 1.5f];

    private float m_share = 1;

    public int Step
    {
        set
        {
            float share = s_shares[value], outwards = MathF.Sign(Owner.LocalPosition.Z) * k_half * (share - m_share);
            Owner.LocalScale *= new Vector3(1, 1, share / m_share);
            Owner.LocalPosition += new Vector3(0, 0, outwards);
            m_share = share;
        }
    }
}
