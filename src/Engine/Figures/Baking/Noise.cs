namespace Tarnel.Engine.Figures;

/// <summary>Numbers that look like chance and are the same each time.</summary>
internal static class Noise
{
    /// <summary>From 0 to 1.</summary>
    public static float Of(int x, int y, int seed = 0)
    {
        var hash = (uint)(x * 374761393 + y * 668265263 + seed * 1274126177);
        hash = (hash ^ hash >> 13) * 1274126177;
        return ((hash ^ hash >> 16) & 0xFFFF) / 65535f;
    }

    /// <summary>From 0 to 1, in soft hills about one unit apart.</summary>
    /// <param name="period">After how many units it repeats; a power of two.</param>
    public static float At(float x, float y, int period = 1 << 20)
    {
        var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        float Corner(int right, int up) => Of(column + right & period - 1, row + up & period - 1, period);
        var across = Smooth(x - column);
        return float.Lerp(
            float.Lerp(Corner(0, 0), Corner(1, 0), across),
            float.Lerp(Corner(0, 1), Corner(1, 1), across),
            Smooth(y - row));
    }

    public static float Smooth(float share) => share * share * (3 - 2 * share);
}
