/*
 * Builds masks in which bit n stands for layer n: Only(0, 3) gives 9 and AllBut(0, 3) gives -10.
 */
namespace Kobura.Engine;

public static class Layers
{
    public const int All = -1;

    public static int Only(params ReadOnlySpan<int> layers)
    {
        int mask = 0;
        foreach (int layer in layers)
        {
            mask |= 1 << layer;
        }

        return mask;
    }

    public static int AllBut(params ReadOnlySpan<int> layers) => ~Only(layers);
}
