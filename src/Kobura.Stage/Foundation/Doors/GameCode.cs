using System.Reflection;

namespace Kobura.Stage;

/// <summary>All classes of the game, for whoever searches them by their marks.</summary>
public static class GameCode
{
    /// <summary>The assemblies that the game is made of. Each says so with <see cref="GameCodeAttribute"/>.</summary>
    public static IReadOnlyList<Assembly> Assemblies { get; } =
        [.. Known(Assembly.GetEntryAssembly()).Append(typeof(GameCode).Assembly).Distinct().Where(static a => a.IsDefined(typeof(GameCodeAttribute)))];

    public static IReadOnlyList<Type> Types { get; } = [.. Assemblies.SelectMany(static a => a.GetTypes())];

    /// <summary>The program's own assemblies, whether it has used them yet or not.</summary>
    private static IEnumerable<Assembly> Known(Assembly? program) => program is null ? [] :
    [
        program,
        .. program.GetReferencedAssemblies().Where(static name => name.Name!.StartsWith("Kobura", StringComparison.Ordinal))
            .SelectMany(static name => Known(Assembly.Load(name))),
    ];
}
