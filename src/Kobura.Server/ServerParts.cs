/*
 * Finds the concrete types in this assembly that fit T, in an order by full name that stays the
 * same between runs.
 */
namespace Kobura.Server;

internal static class ServerParts
{
    public static IEnumerable<Type> TypesOf<T>() => typeof(ServerParts).Assembly.GetTypes()
        .Where(static t => t is { IsAbstract: false, IsInterface: false } && t.IsAssignableTo(typeof(T))).OrderBy(static t => t.FullName, StringComparer.Ordinal);
}
