namespace BobbleRally;

/// <summary>Things that new players are told once. The first three are popups (<see cref="UITutorialPopup.TutorialIndex"/>).</summary>
public enum Tip { Gas, Brake, Mascot, Upgrade, NextVehicle }
