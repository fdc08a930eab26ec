namespace Kobura.Game.Player;

/// <summary>Stores in one byte which entry of a list an <see cref="IShown"/> part shows.</summary>
internal static class ShownNumbers
{
    /// <summary>1 for the first entry; 0 for none.</summary>
    public static byte NumberOf<T>(this IReadOnlyList<T> all, Func<T, bool> isMeant)
    {
        for (int i = 0; i < all.Count; i++)
        {
            if (isMeant(all[i]))
            {
                return (byte)(i + 1);
            }
        }

        return 0;
    }

    /// <summary>Null for 0 and for unknown numbers.</summary>
    public static T? At<T>(this IReadOnlyList<T> all, byte number)
        where T : class => number > 0 && number <= all.Count ? all[number - 1] : null;
}
