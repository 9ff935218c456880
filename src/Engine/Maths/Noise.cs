namespace Engine;

/// <summary>Smooth chance over a plane: the same place always gives the same value, from 0 to 1.</summary>
public static class Noise
{
    /// <summary>Hills of one size.</summary>
    public static float At(float x, float y)
    {
        float left = MathF.Floor(x), low = MathF.Floor(y);
        float u = Smooth(x - left), v = Smooth(y - low);
        int column = (int)left, row = (int)low;
        return Exact.Lerp(
            Exact.Lerp(Corner(column, row), Corner(column + 1, row), u),
            Exact.Lerp(Corner(column, row + 1), Corner(column + 1, row + 1), u), v);
    }

    /// <summary>Hills with smaller hills on them, each layer half as large and half as high.</summary>
    public static float Layered(float x, float y, int layers = 4)
    {
        float sum = 0, weight = 0.5f;
        for (int i = 0; i < layers; i++, weight /= 2)
        {
            sum += At(x, y) * weight;
            (x, y) = (1.6f * x + 1.2f * y + 5.2f, 1.6f * y - 1.2f * x + 1.3f);      // turned, or the grid would show
        }
        return sum / (1 - 2 * weight);
    }

    private static float Smooth(float t) => t * t * (3 - 2 * t);

    private static float Corner(int column, int row)
    {
        uint mix = (uint)column * 0x9E3779B1u ^ (uint)row * 0x85EBCA77u;
        mix = (mix ^ mix >> 15) * 0x2C1B3C6Du;
        mix = (mix ^ mix >> 12) * 0x297A2D39u;
        return (mix ^ mix >> 15) / (float)uint.MaxValue;
    }
}
