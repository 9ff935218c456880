using Engine;

namespace BobbleRally;

/// <summary>Parked cars to drive over.</summary>
internal sealed class CarCrushingKind() : SectionKind(LevelSection.LevelSectionType.CarCrushing, "car crushing tile")
{
    public override Curve LineOf(LevelSection section) => Level(section.m_carCrushingLength);

    public override void Read(SectionData data, LevelSection section) => (section.m_configID, section.m_carCrushingLength) = (data.Cars, data.CarsLength);
}
