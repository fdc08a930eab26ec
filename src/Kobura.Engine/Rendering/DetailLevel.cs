namespace Kobura.Engine;

public static class DetailLevel
{
    private const float FinestLevelHeightShare = 0.34f;

    private const float HeightFactorPerLevel = 2.2f;

    /// <summary>Level 0 is the finest. <paramref name="height"/> is the thing's part of the view's height.</summary>
    public static int Choose(float height, int levels, float detail = 1f)
    {
        float wanted = FinestLevelHeightShare / MathF.Max(0.01f, detail);
        int level = 0;
        while (level < levels - 1 && height < wanted)
        {
            wanted /= HeightFactorPerLevel;
            level++;
        }

        return level;
    }
}
