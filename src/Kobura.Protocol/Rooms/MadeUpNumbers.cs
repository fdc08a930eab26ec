namespace Kobura.Protocol.Rooms;

/// <summary>
/// For tables whose numbers anybody may have made up. By the usual comparer somebody could choose thousands that all lie in the same place there: each look would
/// go through all of them, and everybody would wait for it. Here nobody knows where a number lies.
/// </summary>
public sealed class MadeUpNumbers : IEqualityComparer<long>, IEqualityComparer<(DocumentKind Document, long Number)>
{
    public static readonly MadeUpNumbers Comparer = new();

    public bool Equals(long one, long other) => one == other;

    /// <summary>Mixed with a secret that each process has; by halves, since some numbers have the same usual code.</summary>
    public int GetHashCode(long number) => HashCode.Combine((int)number, (int)(number >> 32));

    public bool Equals((DocumentKind Document, long Number) one, (DocumentKind Document, long Number) other) => one == other;

    public int GetHashCode((DocumentKind Document, long Number) entry) => GetHashCode(entry.Number);
}
