namespace Engine;

/// <summary>What is done to a finished picture of the world. All but the plainest quality does it.</summary>
/// <param name="Relief">How much more everything differs from what is around it: the light from the dark, and the coloured from the grey.</param>
/// <param name="Edges">How much crisper edges are.</param>
public readonly record struct Retouch(float Relief, float Edges);
