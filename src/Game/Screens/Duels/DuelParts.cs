using Engine;

namespace BobbleRally;

/// <summary>Parts that several screens of duels use.</summary>
internal static class DuelParts
{
    public const string Computer = "Computer";

    public static Panel Face(string name, float size, out Picture image)
    {
        var style = Styles.Blue with { Radius = size * 0.26f, Edge = 0xffffff, Border = MathF.Max(3, size * 0.045f), Lip = 0, Drop = 4, Blur = 8 };
        var frame = Kit.Panel(name, style).Size(size, size);
        frame.IsHitTarget = false;
        image = Kit.Icon("face-mascot", "Face").In(frame).Fill(size * 0.08f);
        var computer = Kit.Panel(Computer, Styles.Blue with { Radius = size * 0.2f, Edge = 0xffffff, Border = 2, Lip = 0, Drop = 2, Blur = 4 }).In(frame);
        Kit.Icon("monitor").In(computer.At(Corner.BottomRight, -size * 0.12f, -size * 0.1f, size * 0.4f, size * 0.4f)).Fill(size * 0.06f);
        computer.Owner.SetActive(false);
        return frame;
    }

    /// <param name="isMirrored">Puts the face at the right end.</param>
    public static DuelistPlate Plate(string name, float face, bool isMirrored = false)
    {
        float text = face * 0.4f, beside = face * 1.14f;
        var (top, foot, align) = isMirrored ? (Corner.TopRight, Corner.BottomRight, Align.End) : (Corner.TopLeft, Corner.BottomLeft, Align.Start);
        var plate = Interface.New<Box>(name).Size(face * 2.9f, face).Owner.Add<DuelistPlate>();
        plate.m_frame = Face("Frame", face, out plate.m_image).In(plate).At(isMirrored ? Corner.Right : Corner.Left, 0, 0, face, face);
        plate.m_name = Kit.Title("", text, name: "Name").In(plate).At(top, beside, face * 0.03f, face * 1.76f, text * 1.2f);
        Kit.Icon("trophy", "Cup").In(plate).At(foot, beside, face * 0.02f, text * 1.1f, text * 1.1f);
        plate.m_wins = Kit.Title("", text, Styles.Display, "Wins").In(plate).At(foot, beside + text * 1.3f, 0, face, text * 1.2f);
        plate.m_name.Align = plate.m_wins.Align = align;
        return plate;
    }

    /// <summary>The large "VS" between two players.</summary>
    public static Label Versus(float size)
    {
        var versus = Kit.Title("MP_VERSUS", size, Styles.Shout, "VS").Size(size * 2, size * 1.3f);
        versus.Style = Styles.Shout with { Outline = 0.15f };
        return versus;
    }

    public static void Pin(Component sign, DuelStage stage, System.Numerics.Vector3 place)
    {
        var pin = sign.Owner.Get<Pinned>() ?? sign.Owner.Add<Pinned>();
        pin.Eye = stage.Camera;
        pin.Place = place;
        pin.Follow();
    }

    /// <summary>The time if the run has reached the finish, and otherwise the distance.</summary>
    public static string ResultOf(int distance, float time, int length) => distance < length ? Kit.Distance(distance) : Kit.ExactTime(time);

    /// <summary>The vehicle that the player would drive on this track.</summary>
    public static Truck TruckFor(string track) => SetOf(track).TruckToDrive ?? Game.Player.Truck!;

    /// <summary>Shows the opponent in the vehicle of this round's run. If there is none yet, it is the first vehicle of the set.</summary>
    public static void ShowRival(DuelStage stage, MultiplayerManager.RaceInfo duel)
    {
        var run = duel.m_opponentPerformance;
        var truck = Game.SetLibrary.GetTruckById(run.m_vehicle) ?? SetOf(duel.m_track).Trucks[0];
        if (duel.HasOpponent) stage.Rival.ShowRival(truck, duel.Avatar, run.m_prestige);
        else stage.Rival.ShowStranger(truck);
    }

    public static SetLibrary.Set SetOf(string track) => Game.SetLibrary.FindSetForStage(Game.SetLibrary.FindStageByName(track)) ?? Game.SetLibrary.Sets[0];

    /// <summary>The run has been saved on this machine, so the player can also leave and send it later.</summary>
    public static void SayThatNobodyAnswers(Action tryAgain)
    {
        var (title, body) = Game.MultiplayerManager.Explain("CONNECTION_TO_SERVER_FAILED");
        Game.Ask(new(title, body, tryAgain, OnReturnToMutiplayerScreen) { Topic = "globe" }, "BUTTON_OK", "BUTTON_LEAVE", Game.k_twoButtonConfirmationPopupName);
    }

    public static void OnReturnToMutiplayerScreen()
    {
        Game.MultiplayerManager.ClearMultiplayerInfo();
        Game.Level?.Reset();
        Game.ScreenManager.SwitchTo(Game.k_multiplayerScreenName);
    }
}
