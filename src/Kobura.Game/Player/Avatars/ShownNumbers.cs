namespace Kobura.Game.Player;

/// <summary>How an <see cref="IShown"/> part tells in one byte which entry of a list it shows.</summary>
internal static class ShownNumbers
{
    /// <summary>From 1 on; 0 if none is meant.</summary>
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
