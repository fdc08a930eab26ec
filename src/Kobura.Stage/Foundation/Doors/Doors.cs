/*
 * Connects marked code to the game through reflection. Parts groups classes by Home for Furnish
 * and MakeManagers, while All gathers the objects in listed static members and keeps the result
 * for each type.
 */
using System.Collections.Concurrent;
using System.Reflection;
using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// Finds the components, screens and list entries that subsystems add to the game. They are marked with <see cref="PartOfAttribute"/> or <see
/// cref="ListedAttribute"/>, so no central list has to name them.
/// </summary>
public static class Doors
{
    /// <summary>
    /// Each list is kept after its first request, so a listed member that is assigned later has no
    /// effect on it.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, object> Lists = [];

    /// <summary>
    /// Equal orders are settled by class name, so the sequence doesn't depend on how reflection
    /// finds the types.
    /// </summary>
    private static readonly ILookup<Home, Type> Parts = GameCode.Marked<PartOfAttribute>().Cast<Type>()
        .Select(static t => (Type: t, Mark: t.GetCustomAttribute<PartOfAttribute>(false)!))
        .OrderBy(static p => p.Mark.Order).ThenBy(static p => p.Type.Name, StringComparer.Ordinal)
        .ToLookup(static p => p.Mark.Home, static p => p.Type);

    private static readonly Lazy<(int Order, MemberInfo Member, Type Holds)[]> ListedMembers = new(static () =>
    [
        .. GameCode.Marked<ListedAttribute>()
            .Select(static m => (m.GetCustomAttribute<ListedAttribute>()!.Order, m, m is FieldInfo f ? f.FieldType : ((PropertyInfo)m).PropertyType))
            .OrderBy(static m => m.Order).ThenBy(static m => m.m.DeclaringType!.Name, StringComparer.Ordinal).ThenBy(static m => m.m is FieldInfo),
    ]);

    public static IReadOnlyList<T> All<T>()
        where T : class => (IReadOnlyList<T>)Lists.GetOrAdd(typeof(T), static _ => Collect<T>());

    public static void Furnish(SceneObject it, Home home)
    {
        foreach (var part in Parts[home])
        {
            // Each part needs a public constructor without parameters.
            it.Add((Component)Activator.CreateInstance(part)!);
        }
    }

    public static void Furnish(World world, Home home)
    {
        foreach (var part in Parts[home])
        {
            // Here each part gets its own object, named after its class.
            world.Create(part.Name).Add((Component)Activator.CreateInstance(part)!);
        }
    }

    /// <summary>Creates the managers that the game always needs. Otherwise their first use would delay a frame.</summary>
    public static void MakeManagers()
    {
        foreach (var manager in Parts[Home.Game])
        {
            // Reading Instance is what triggers the creation. The property must be declared on the
            // direct base class, since this lookup doesn't find static members inherited from
            // further up.
            manager.BaseType!.GetProperty("Instance", BindingFlags.Static | BindingFlags.Public)!.GetValue(null);
        }
    }

    private static T[] Collect<T>()
        where T : class =>
    [
        .. ListedMembers.Value
            .Where(static m => typeof(T).IsAssignableFrom(m.Holds) || typeof(IEnumerable<T>).IsAssignableFrom(m.Holds))
            .SelectMany(static m => (m.Member is FieldInfo field ? field.GetValue(null) : ((PropertyInfo)m.Member).GetValue(null)) switch
            {
                T one => [one],
                IEnumerable<T> many => many,
                _ => [],
            }),
    ];
}
