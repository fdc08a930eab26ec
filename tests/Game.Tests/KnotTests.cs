/*
 * Measures how tangled the game's classes are, from the compiled assemblies and not from the
 * source. ReferencedTypes lists what a type mentions, OutermostClasses turns that into names of
 * top-level classes, and the test keeps the links between classes of the two assemblies.
 * LargestGroup then looks for the biggest set in which each class reaches each other one, using
 * Reach in both directions. If the set is over the limit, the test tries out which single link
 * would shrink it most.
 */
using Kobura.Game;
using Kobura.Stage;
using Mono.Cecil;
using Xunit;

namespace Kobura.GameTests;

/// <summary>Counts the largest group of classes that all need each other. Such classes can only be understood and changed together.</summary>
public sealed class KnotTests
{
    /// <summary>Lower this limit when the group has become smaller.</summary>
    private const int MaxClasses = 250;

    [Fact]
    public void The_classes_that_all_need_each_other_do_not_become_more()
    {
        // Types holds top-level types only; nested ones are counted with their outer class.
        // ToDictionary throws on a repeated full name, so the two classes named here must live in
        // different assemblies.
        var types = new[] { typeof(GameState), typeof(GameComposition) }
            .SelectMany(static t => ModuleDefinition.ReadModule(t.Assembly.Location).Types).Where(static t => !t.Name.StartsWith('<')).ToDictionary(static t => t.FullName);
        // Distinct leaves one link for a pair however often it is mentioned, so cutting that link
        // below removes the whole dependency.
        var links = types.Values.SelectMany(static type => ReferencedTypes(type).SelectMany(OutermostClasses).Select(name => (From: type.FullName, To: name)))
            .Where(l => l.From != l.To && types.ContainsKey(l.To)).Distinct().ToArray();
        var group = LargestGroup(links);
        if (group.Count > MaxClasses)
        {
            // Links outside the group can't hold it together, so only inner ones are tried. Each
            // trial repeats the full search, which is why this waits until the limit is broken.
            var inside = links.Where(l => group.Contains(l.From) && group.Contains(l.To)).ToArray();
            var best = inside.Select(cut => (Left: LargestGroup([.. inside.Where(l => l != cut)]).Count, Cut: cut)).OrderBy(static c => c.Left).Take(12);
            Assert.Fail($"""
                {group.Count} classes all need each other; {MaxClasses} may. Has a new class or reference joined them?
                Turn one of these references round, with an event, an interface or a function that is handed in:
                {string.Join('\n', best.Select(static c => $"{c.Cut.From} -> {c.Cut.To}: without it {c.Left}"))}
                """);
        }
    }

    /// <summary>
    /// The order of the operand cases matters: type references and generic method calls are member
    /// references too, and the last case would lose the type itself or the generic arguments.
    /// </summary>
    private static IEnumerable<TypeReference?> ReferencedTypes(TypeDefinition type) =>
    [
        type.BaseType,
        .. type.Interfaces.Select(static i => i.InterfaceType),
        .. type.CustomAttributes.Select(static a => a.AttributeType),
        .. type.Fields.Select(static f => f.FieldType),
        .. type.Methods.SelectMany(static m => m.Parameters.Select(static p => p.ParameterType).Append(m.ReturnType)),
        .. type.Methods.Where(static m => m.HasBody).SelectMany(static m => m.Body.Instructions).SelectMany(static i => i.Operand switch
        {
            TypeReference it => [it],
            GenericInstanceMethod it => it.GenericArguments.Append(it.DeclaringType),
            MemberReference it => [it.DeclaringType],
            _ => Array.Empty<TypeReference>(),
        }),
        .. type.NestedTypes.SelectMany(ReferencedTypes),
    ];

    /// <summary>
    /// A List of GameState gives two names, the list's and GameState. GetElementType strips arrays
    /// and generic arguments, and the loop climbs from a nested type to its top-level class. Null
    /// gives no names.
    /// </summary>
    private static IEnumerable<string> OutermostClasses(TypeReference? type)
    {
        var inner = type is GenericInstanceType generic ? generic.GenericArguments.SelectMany(OutermostClasses) : [];
        type = type?.GetElementType();
        while (type?.DeclaringType is { } outer)
        {
            type = outer;
        }

        return type is null ? inner : inner.Append(type.FullName);
    }

    /// <summary>
    /// A class's group is what it reaches, cut down to what also reaches it. With A -&gt; B, B
    /// -&gt; A and B -&gt; C, A reaches A, B and C but is reached from A and B, so the group is A
    /// and B. The search stops once the classes left are too few to beat the largest group.
    /// </summary>
    private static HashSet<string> LargestGroup((string From, string To)[] links)
    {
        var (needs, neededBy) = (links.ToLookup(static l => l.From, static l => l.To), links.ToLookup(static l => l.To, static l => l.From));
        HashSet<string> left = [.. links.Select(static l => l.From)], largest = [];
        while (left.Count > largest.Count)
        {
            var group = Reach(left.First(), needs);
            group.IntersectWith(Reach(left.First(), neededBy));
            left.ExceptWith(group);
            largest = group.Count > largest.Count ? group : largest;
        }

        return largest;
    }

    /// <summary>
    /// Adding to the seen set is also the filter, so a name is queued once and circles come to an
    /// end. A name without links gives an empty sequence. The start belongs to the result, so
    /// LargestGroup removes at least one class in each pass.
    /// </summary>
    private static HashSet<string> Reach(string from, ILookup<string, string> along)
    {
        var (seen, open) = (new HashSet<string> { from }, new Queue<string>([from]));
        while (open.TryDequeue(out string? at))
        {
            foreach (string next in along[at].Where(seen.Add))
            {
                open.Enqueue(next);
            }
        }

        return seen;
    }
}
