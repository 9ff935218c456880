namespace BobbleRally;

/// <summary>A deck on a hinge that opens and closes.</summary>
public static class DrawBridgeSection
{
    public enum Length { Short, Medium, Long }

    public static float DeckLength(Length length) => length switch
    {
        Length.Long => 25,
        Length.Medium => 17.5f,
        _ => 10,
    };
}
