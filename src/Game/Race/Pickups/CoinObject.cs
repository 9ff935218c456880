/*
 * Lays a coin on the track, draws it to a vehicle with a magnet and pays it out. Lay takes size
 * and origin from the record and may start a fall. OnTrigger then starts the magnet's flight, or
 * lets the base class mark the record and call Collect, which credits the currency and reports it.
 * Fall and MoveToTruck share m_flight, so m_isFalling keeps touches out until the fall has ended.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A coin of one of three sizes. With a magnet, it flies to the vehicle.</summary>
public sealed class CoinObject : PickupObject
{
    private const float k_magnetSpeed = 15;
    private const float k_fallSeconds = 1.6f, k_fallHeight = 5;

    // The larger, the higher: each size a semitone above the one before.
    private static readonly string[] s_sounds = ["sounds/coin-1", "sounds/coin-2", "sounds/coin-3"];
    private static readonly float[] s_pitches = [1, 1.059463f, 1.122462f];

    internal static readonly float[] s_sizes = [1.28f, 1.5f, 1.75f];

    // Used again for every coin that it stands for: collecting leaves no garbage.
    private readonly UIPickupObject.PickupData m_news = new(UIPickupObject.PickupType.Coin);
    private readonly Currency.Amount m_worth = Currency.Amount.Zero;
    private AudioSource m_audio = null!;
    private Routine? m_flight;
    private bool m_isFalling;

    /// <summary>One for each size of a coin.</summary>
    internal SceneObject[] Models { get; set; } = [];

    /// <summary>Its size: 1 to 3.</summary>
    public int Value { get; set; } = 1;

    public string CurrencyName { get; set; } = Currency.k_premium;

    public Color BGColour { get; set; } = Color.Black;
    public Color RingColour { get; set; } = Color.Rgb(0x0000ff);
    public Color FlameColour { get; set; } = Color.Rgb(0xffeb04);

    private protected override float Size => s_sizes[Value - 1];

    internal override bool IsHeard => m_audio.IsPlaying;

    /// <summary>Shows it in its size and colours. A collected one stays hidden.</summary>
    public void ResetCoin()
    {
        Visible = Models[Value - 1];
        foreach (var model in Models) model.SetActive(model == Visible && Record is not { m_collected: true });
        var view = Visible.Require<ModelView>();
        view.SetColor("_Color", BGColour);
        view.SetColor("_RingColor", RingColour);
        view.SetColor("_FlameColor", FlameColour);
    }

    internal override void Lay(LevelSection.Pickup record, Vector3 place)
    {
        // Comes first because it sets Record, which ResetCoin reads to keep a collected coin
        // hidden.
        base.Lay(record, place);
        var coin = (LevelSection.Coin)record;
        // With three models, 0 becomes 1 and 5 becomes 3, so Value - 1 is a valid index. Models
        // must be filled before, as Clamp throws when its upper bound is below 1.
        Value = Math.Clamp(coin.m_value, 1, Models.Length);
        ResetCoin();
        m_isFalling = coin.m_thrownFrom != null;
        if (coin.m_thrownFrom is { } from) m_flight = Run(Fall(from, place));
        // The throw is used up: laying the same record again puts the coin straight in its place.
        coin.m_thrownFrom = null;
    }

    protected override void OnCreated() => m_audio = Owner.Require<AudioSource>();

    protected override void OnTrigger(in Overlap overlap)
    {
        if (m_isFalling) return;
        // The shell only wakes the magnet; other tags go to the base class, which collects on the
        // truck collider alone. A flight under way isn't started twice.
        if (overlap.Other.Owner.Tag != Tags.k_truckShell) base.OnTrigger(overlap);
        else if (Record is { m_collected: false } && m_flight is not { IsOver: false }
            && World.Find<Player>() is { MagnetAvailable: true, SelectedTruck.HasCoinMagnet: true })
            m_flight = Run(MoveToTruck());
    }

    protected override void Collect()
    {
        // Otherwise the magnet would go on moving a coin that is already taken.
        m_flight?.Stop();
        m_audio.Clip = World.Resources.Find<AudioClip>(s_sounds[Value - 1]);
        m_audio.Pitch = s_pitches[Value - 1];
        CoinStreak.Play(m_audio);
        // By now the record is marked and the sound started, but without a player's truck nothing
        // is paid.
        if (Level.PlayerTruck is not { } truck) return;
        int amount = Game.CoinValues[Math.Clamp(Value, 1, Game.CoinValues.Count) - 1];
        m_worth.Name = CurrencyName;
        m_worth.Quantity = amount;
        Game.Currency.AddToBalance(m_worth, logAnalytics: false, isPurchase: false);
        if (Game.Level is { } level) Count(level, amount);
        m_news.Position = Owner.Position;
        m_news.TruckType = truck.Name;
        m_news.Amount = amount;
        EventRouter.Global.RouteEvent(UIEventCode.PickupCollected, m_news);
        truck.TruckController?.TriggerCoin();
    }

    private void Count(Level level, int amount)
    {
        if (CurrencyName == Currency.k_premium) level.PremiumCurrencyCollected += amount;
        else level.NormalCurrencyCollected += amount;
    }

    /// <summary>Up and down again, until it lies in its place.</summary>
    private IEnumerator Fall(Vector3 from, Vector3 to)
    {
        for (float share = 0; share < 1; share += Time.Delta / k_fallSeconds)
        {
            // 4 * share * (1 - share) is 0 at both ends and 1 halfway, so at share 0.5 the coin is
            // 5 units above the straight line.
            Owner.Position = Vector3.Lerp(from, to, share) + new Vector3(0, k_fallHeight * 4 * share * (1 - share), 0);
            yield return null;
        }
        Owner.Position = to;
        m_isFalling = false;
    }

    private IEnumerator MoveToTruck()
    {
        // Arrival doesn't end it: the coin keeps to the truck until Collect stops the routine or
        // the truck is gone.
        while (Game.Player.Truck?.TruckController is { } truck && truck.IsAlive())
        {
            var way = truck.TransformNear!.Position - Owner.Position;
            float step = k_magnetSpeed * Time.Delta, length = way.Length();
            // At 60 frames a second a step is 0.25 units; a truck nearer than that is reached
            // exactly, not overshot.
            Owner.Position += length > step ? way * (step / length) : way;
            yield return null;
        }
    }
}
