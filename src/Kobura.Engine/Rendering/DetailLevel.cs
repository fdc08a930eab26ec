namespace Kobura.Engine;

/// <summary>Chooses among a thing's finer and simpler meshes.</summary>
public static class DetailLevel
{
    /// <summary>A thing as high as this part of the view still gets its finest mesh.</summary>
    private const float Finest = 0.34f;

    /// <summary>Each further level serves for things this much smaller.</summary>
    private const float Step = 2.2f;

    /// <summary>The level, 0 for the finest, of a thing that is that high in parts of the view.</summary>
    public static int Choose(float height, int levels, float detail = 1f)
    {
        float wanted = Finest / MathF.Max(0.01f, detail);
        int level = 0;
        while (level < levels - 1 && height < wanted)
        {
            wanted /= Step;
            level++;
        }

        return level;
    }
}
