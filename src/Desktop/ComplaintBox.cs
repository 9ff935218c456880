using System.Diagnostics;
using System.Numerics;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>
/// The game's last words in a small window. It is a program of its own, begun by the one that ends: whatever has broken there, nothing is
/// broken here.
/// </summary>
internal static class ComplaintBox
{
    /// <summary>Only the game itself uses it. Behind it come the words, and the file that tells more if there is one.</summary>
    public const string k_option = "--complaint";

    public static void Open(string problem, string? file)
    {
        string program = Environment.ProcessPath!;
        var start = new ProcessStartInfo(program) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        if (Path.GetFileNameWithoutExtension(program) == "dotnet") start.ArgumentList.Add(Environment.GetCommandLineArgs()[0]);
        foreach (string word in (string[])[k_option, problem, file ?? ""]) start.ArgumentList.Add(word);
        try { Process.Start(start); }
        catch (Exception error) when (error is InvalidOperationException
            or System.ComponentModel.Win32Exception) { }      // then there are only the words in the terminal
    }

    public static int Show(string problem, string file)
    {
        using var world = new World(new WorldSetup { LoadsInBackground = true });
        using var visit = world.Enter();
        world.Scenes.Add("Complaint", _ => Build(world, problem, file));
        world.Scenes.Load("Complaint");
        var setup = new WindowSetup { Title = "Bobble Rally", Width = 800, Height = 450,
            Icon = Path.Combine(new WorldSetup().ContentFolder, "pictures", "game.png") };
        using var window = new Window(world, setup);
        window.Run();
        return 0;
    }

    private static void Build(World world, string problem, string file)
    {
        world.Create("Events", owner =>
        {
            owner.Add<EventSystem>();
            owner.Add<Keys>();
        });
        var close = Kit.Button("Close", Styles.Yellow, BraskCore.Localise("BUTTON_OK"), 44);
        close.Clicked += () => world.WantsToQuit = true;
        var truck = Kit.Icon("toy-driver", "Truck").At(Corner.Bottom, -440, file == "" ? 66 : 0, 300, 300);
        truck.Owner.LocalRotation = Pose.Turn(file == "" ? 0 : 174);        // on its roof
        var board = Kit.Panel("Board", Styles.Board).At(Corner.Middle, 160, 70, 840, 400);
        Kit.Text(problem, 38).In(board).Fill().Box.SizeDelta = new Vector2(-72, -48);
        Kit.Canvas("Complaint").With(
            Kit.Panel("Sky", new PanelStyle(0x3d9df0, 0xd9f1fb, 0xd9f1fb, 0, Border: 0, Drop: 0, Blur: 0, Shadow: 0)).Fill(),
            Hill(0xb5dfa0, 0x8cc46a).At(Corner.Bottom, 420, -1960, 2200, 2200),
            Hill(0x9ddc55, 0x5c9e36).At(Corner.Bottom, -440, -1700, 1800, 1800),
            truck,
            board,
            file == "" ? null : CopyButton(file).At(Corner.Bottom, -10, 54, 330, 100),
            close.At(Corner.Bottom, file == "" ? 150 : 330, 54, 300, 100));
        EventSystem.Current!.FirstSelected = close.Owner;
    }

    private static Panel Hill(uint top, uint bottom) => Kit.Panel("Hill", new PanelStyle(top, bottom, top, 1100, Border: 0, Drop: 0, Blur: 0, Shadow: 0));

    private static Button CopyButton(string file)
    {
        var copy = Kit.CopyButton(44, () => file);
        copy.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise("BUTTON_COPY");
        return copy;
    }

    // There is nothing to choose from first: whatever closes a message closes this one at once.
    private sealed class Keys : InputModule
    {
        public override void Process(EventSystem events)
        {
            if (events.Selected == null) events.Select(events.FirstSelected);
            if (IsCancelPressed) World.WantsToQuit = true;
            base.Process(events);
        }
    }
}
