using System.Numerics;
using Engine;

namespace BobbleRally;

/// <param name="Length">In metres, as is its width.</param>
/// <param name="Rim">Around the middle, and the middle around its bright heart.</param>
public sealed record FlameData(float Length, float Width, Color Rim, Color Middle);

/// <summary>A toy's flame at the end of a pipe, which its object's z axis leaves. It flickers.</summary>
internal sealed class Flame : Component
{
    private const float k_beats = 13;       // a second

    private static readonly Color s_heart = Color.Rgb(0xfff8d8);

    private SceneObject m_fire = null!;
    private FlameData m_data = null!;

    public static void AddTo(SceneObject owner, FlameData data)
    {
        var flame = owner.Add<Flame>();
        flame.m_data = data;
        flame.m_fire = VehicleModel.AddPart(owner, "Fire", "flame", Vector3.Zero, 1);
        var view = flame.m_fire.Require<ModelView>();
        view.Look = new Look { Lift = 0.5f, Glow = 1 };
        view.CastsShadow = false;
        Paint(view, "house1", data.Rim);
        Paint(view, "house2", data.Middle);
        Paint(view, "house3", s_heart);
        flame.Flicker();
    }

    protected override void OnFrame() => Flicker();

    private static void Paint(ModelView view, string modelledIn, Color color)
    {
        view.NameColor(modelledIn, modelledIn);
        view.SetColor(modelledIn, color);
    }

    private void Flicker()
    {
        float beat = (float)(Time.RealNow % 1000) * k_beats;
        float length = m_data.Length * float.Lerp(0.7f, 1.2f, Noise.At(beat, Owner.Id));
        float width = m_data.Width * float.Lerp(0.85f, 1.1f, Noise.At(Owner.Id, beat));
        m_fire.LocalScale = new Vector3(width, width, length);
    }
}
