using Engine;

namespace BobbleRally;

/// <summary>How vehicles sound as they are driven, in content/sounds/vehicle.json.</summary>
public sealed record TruckAudioData(
    TruckAudioCurve RevUnderLoad, TruckAudioCurve RevNoLoad, TruckAudioCurve[] Falloffs, TruckAudioCurve InAirLoop, TruckAudioCurve Sputter,
    TruckAudioCurve Coasting, TruckAudioCurve Standing, TruckAudioCurve IdleLevel, Curve VolumeMapping, Curve PitchMapping, Curve[] Gears,
    Curve SlipToGravelVolume, Curve SlipToTyreSkidVolume, float GravelFalloff, float TyreSkidFalloff, float[] ImpactThresholds);
