using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>What is heard of this vehicle and of no other, in content/sounds beside the loops of its motor: "tank.json".</summary>
public sealed record SignatureData
{
    [JsonConverter(typeof(NameText<Moment>))]
    public enum Moment { Start, LetGo, Landing, Finish }

    /// <summary>What rolls under it.</summary>
    public string Rolling { get; set; } = "rolling";

    /// <summary>As in "vehicle.json". None: those from there. With closed eyes, how a vehicle changes gear tells most of it.</summary>
    public Curve[]? Gears { get; init; }

    /// <summary>The pitch of its flames and backfires: a wide pipe booms, a thin one pops.</summary>
    public float ExhaustPitch { get; set; } = 1;

    /// <summary>How many backfires come for one of another vehicle.</summary>
    public int Backfires { get; set; } = 1;

    public WindSound? Wind { get; init; }

    public SingleSound[] Sounds { get; set; } = [];

    /// <summary>A loop that swells between two speeds, in m/s.</summary>
    public sealed record WindSound(string Sound, float From, float Full)
    {
        public float Volume { get; set; } = 1;
    }

    public sealed record SingleSound(string Sound, Moment At)
    {
        public float Volume { get; set; } = 1;

        /// <summary>Seconds after the moment.</summary>
        public float Delay { get; init; }
    }
}
