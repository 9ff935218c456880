using Engine;

namespace BobbleRally;

/// <summary>Bumpers, stripes and rims: what turns into the metal of the vehicle's prestige.</summary>
internal sealed class VehicleTrim : Component
{
    private string[] m_modelledIn = [];

    /// <summary>None: as it was modelled.</summary>
    public Color? Metal
    {
        set
        {
            var view = Owner.Require<ModelView>();
            foreach (string color in m_modelledIn) view.SetMetal(color, value);
        }
    }

    /// <param name="modelledIn">Colours of the palette.</param>
    public static void AddTo(SceneObject part, string[] modelledIn)
    {
        part.Add<VehicleTrim>().m_modelledIn = modelledIn;
        foreach (string color in modelledIn) part.Require<ModelView>().NameColor(color, color);
    }
}
