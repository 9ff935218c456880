/*
 * Builds the title, a button for each face and the confirm button, and connects them to the
 * screen's methods. Focus makes a toy step forward, and a click selects it.
 */
using Engine;

namespace BobbleRally;

/// <summary>The toys fill the screen, and each is covered by an invisible button.</summary>
internal static class ChooseAvatarLayout
{
    private static readonly AnimationController s_motion = ScreenMotion.Screen(null, ("Title", new(0, 160)), ("Confirm", new(0, -200)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIChooseAvatarScreen>(s_motion);
        Kit.Title("FACE_TITLE", 84, Styles.Shout).In(screen).At(Corner.TopLeft, 34, 14, 1100, 96).Align = Align.Start;
        // Sorted, so that the index in m_faces is the number of the face. The lookup for the row
        // below relies on this.
        screen.m_faces = [.. FaceStage.FromLeft.Order().Select(face => Face(screen, face))];
        screen.m_confirmButton = Kit.MainButton("Confirm", "FACE_CONFIRM", 46).In(screen).At(Corner.Bottom, 0, 28, 404, 112);
        screen.m_confirmButton.Clicked += screen.OnConfirmButtonClicked;
        // In the order of the toys, 1, 2, 0, 3, 4: face 0 has face 2 on its left and face 3 on its
        // right. At both ends, ElementAtOrDefault gives null.
        var row = FaceStage.FromLeft.Select(face => screen.m_faces[face]).ToList();
        for (int i = 0; i < row.Count; i++)
            row[i].Navigation = new Navigation(
                NavigationMode.Explicit, Left: row.ElementAtOrDefault(i - 1), Right: row.ElementAtOrDefault(i + 1), Down: screen.m_confirmButton);
    }

    private static Button Face(UIChooseAvatarScreen screen, int face)
    {
        var hand = Interface.New<Picture>($"Face {face}").In(screen).At(Corner.Middle, 0, 0, 230, 320);
        // The picture can't be seen, but gives the button its area.
        hand.Tint = Color.Clear;
        hand.Owner.Add<Pinned>();
        var button = hand.Owner.Add<Button>();
        button.Selected += () => screen.StepForward(face);
        button.Clicked += () => screen.OnAvatarSelect(face);
        return button;
    }
}
