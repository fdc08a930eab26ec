/*
 * Finds the game's assemblies by following references from the started program, then searches them
 * for marked members.
 */
using System.Reflection;
using Kobura.Engine;

namespace Kobura.Stage;

public static class GameCode
{
    /// <summary>
    /// Adding this assembly covers a missing entry assembly; Distinct removes those reached by
    /// several paths.
    /// </summary>
    public static IReadOnlyList<Assembly> Assemblies { get; } =
        [.. WithReferences(Assembly.GetEntryAssembly()).Append(typeof(GameCode).Assembly).Distinct().Where(static a => a.IsDefined(typeof(GameCodeAttribute)))];

    public static IEnumerable<MemberInfo> Marked<T>()
        where T : Attribute => Assemblies.SelectMany(static a => MarkedCode.In(a, typeof(T)));

    /// <summary>
    /// Follows only names that begin with "Kobura", so platform libraries aren't loaded for the
    /// search.
    /// </summary>
    private static IEnumerable<Assembly> WithReferences(Assembly? program) => program is null ? [] :
    [
        program,
        .. program.GetReferencedAssemblies().Where(static name => name.Name!.StartsWith("Kobura", StringComparison.Ordinal))
            .SelectMany(static name => WithReferences(Assembly.Load(name))),
    ];
}
