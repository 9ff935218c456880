using Engine;

namespace BobbleRally;

/// <summary>Gives a part of a vehicle the vehicle's own colour instead of the one that its model has.</summary>
internal sealed class VehiclePaint : Component
{
    private const string k_color = "_Paint";

    private bool m_isSupercharged;
    private Color? m_metal;
    private Color m_normal, m_supercharged;

    /// <param name="modelledIn">A colour of the palette.</param>
    public static void AddTo(SceneObject part, VehicleArt art, string modelledIn)
    {
        var paint = part.Add<VehiclePaint>();
        (paint.m_normal, paint.m_supercharged) = (art.Paint, art.SuperchargedPaint);
        part.Require<ModelView>().NameColor(k_color, modelledIn);
        paint.Wear(isSupercharged: false, metal: null);
    }

    /// <param name="metal">That of the vehicle's prestige. It covers all of it, unless it is supercharged.</param>
    public void Wear(bool isSupercharged, Color? metal)
    {
        m_isSupercharged = isSupercharged;
        m_metal = metal;
        var view = Owner.Require<ModelView>();
        if (metal != null && !isSupercharged) view.SetMetal(k_color, metal);
        else view.SetColor(k_color, isSupercharged ? m_supercharged : m_normal);
    }

    /// <summary>Another coat for a whole vehicle. What it has earned covers that.</summary>
    public static void Renew(SceneObject vehicle, Color color)
    {
        foreach (var paint in vehicle.FindAllBelow<VehiclePaint>(withInactive: true))
        {
            paint.m_normal = color;
            paint.Wear(paint.m_isSupercharged, paint.m_metal);
        }
    }
}
