using Engine;

namespace BobbleRally;

/// <summary>Gives the button on its object another click sound, or none.</summary>
public sealed class UIOverrideButtonSound : UIElement
{
    public enum ButtonSoundType { None, Affirmative, Negative }

    public ButtonSoundType ButtonSound { get; set; } = ButtonSoundType.Affirmative;

    public void Setup()
    {
        if (Owner.Get<Button>() is not { } button) return;
        if (ButtonSound == ButtonSoundType.Affirmative) button.Clicked += () => World.Find<FrontEndAudio>()?.ButtonClicked.Play();
        if (ButtonSound == ButtonSoundType.Negative) button.Clicked += () => World.Find<FrontEndAudio>()?.ButtonNegative.Play();
    }
}
