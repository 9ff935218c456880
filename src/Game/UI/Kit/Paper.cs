using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Makes the paper of a popup only as high as its text needs, so that the place behind it stays visible.</summary>
public sealed class Paper : Component
{
    private (string, float) m_fitted;
    private float m_most;

    public Label Body { get; internal set; } = null!;

    /// <summary>The height of everything else.</summary>
    public float Rest { get; internal set; }

    /// <summary>Makes room for something below the text.</summary>
    internal void Lift(float height)
    {
        Rest += height;
        Body.Box.SizeDelta -= new Vector2(0, height);
        Body.Box.AnchoredPosition += new Vector2(0, height / 2);
    }

    protected override void OnCreated() => m_most = Owner.Require<Box>().SizeDelta.Y;

    protected override void OnAfterFrame()
    {
        var box = Owner.Require<Box>();
        var window = Owner.Parent!.Require<Box>();
        var key = (Body.Text, window.Size.Y);
        if (m_fitted == key) return;
        m_fitted = key;
        float most = window.Size.Y + m_most, needed = (Body.Text == "" ? 0 : Body.HeightFor(Body.Box.Size.X)) + Rest;
        box.SizeDelta = box.SizeDelta with { Y = MathF.Min(needed, most) - window.Size.Y };
    }
}
