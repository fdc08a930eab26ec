/*
 * Describes each kind of deed through reflection, so that a deed can be taken apart into plain
 * arguments and made again from received ones. Of and Named find the kind in a shared table by the
 * name in its attribute. Arguments and Make both follow the parameter order of the constructor, so
 * changing that order changes what is exchanged.
 */
using System.Globalization;
using System.Reflection;
using Kobura.Engine;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

internal sealed class DeedKind
{
    /// <summary>
    /// Filled once, at first use, so deeds from assemblies loaded later are missing. Two deeds with
    /// the same name make ToDictionary throw, and Lazy then repeats that error at each look-up.
    /// </summary>
    private static readonly Lazy<Dictionary<string, DeedKind>> ByName = new(static () => AppDomain.CurrentDomain.GetAssemblies()
        .Where(static a => a == typeof(RoomDeed).Assembly || a.GetReferencedAssemblies().Any(static r => r.Name == typeof(RoomDeed).Assembly.GetName().Name))
        .SelectMany(static a => MarkedCode.In(a, typeof(DeedAttribute)))
        .Select(static t => new DeedKind((Type)t))
        .ToDictionary(static d => d.Rule.Name));

    private const int MostTextLetters = LookRecord.MostBytes, MostEntryLetters = 200;

    private readonly ConstructorInfo _constructor;
    private readonly ParameterInfo[] _parameters;
    private readonly PropertyInfo[] _properties;

    private DeedKind(Type type)
    {
        Rule = type.GetCustomAttribute<DeedAttribute>()!;
        _constructor = type.GetConstructors()[0];
        _parameters = _constructor.GetParameters();
        // Each constructor parameter needs a public property of exactly the same name, as a
        // positional record has.
        _properties = [.. _parameters.Select(p => type.GetProperty(p.Name!)!)];
    }

    public DeedAttribute Rule { get; }

    public static DeedKind Of(RoomDeed deed) => ByName.Value[
        deed.GetType().GetCustomAttribute<DeedAttribute>()?.Name ?? throw new InvalidOperationException($"{deed.GetType().Name} needs a [Deed]")];

    /// <summary>Names and argument types of all the game's deeds. Only games with the same ones can play together.</summary>
    public static IEnumerable<string> Meaning => ByName.Value.Values.Where(static k => k._constructor.DeclaringType!.Assembly == typeof(RoomDeed).Assembly)
        .Select(static k => $"{k.Rule.Name} {string.Join(' ', k._parameters.Select(static p => p.ParameterType.Name))}").Order(StringComparer.Ordinal);

    public static DeedKind? Named(string name) => ByName.Value.GetValueOrDefault(name);

    /// <summary>
    /// The invariant culture gives a number the same text on all machines. A missing or null first
    /// argument gives an empty text.
    /// </summary>
    public static string Target(IReadOnlyList<object?> arguments) =>
        arguments.Count == 0 ? "" : Convert.ToString(arguments[0], CultureInfo.InvariantCulture) ?? "";

    public List<object?> Arguments(RoomDeed deed) => [.. _properties.Select(v => v.GetValue(deed))];

    /// <summary>
    /// Creates a deed from arguments, which may come from another player's game. Null if one is missing, has the wrong type or is too long.
    /// <see cref="Values"/> has already refused numbers that aren't finite.
    /// </summary>
    public RoomDeed? Make(IReadOnlyList<object?> arguments)
    {
        // The count is compared first because Zip stops at the shorter list and would overlook
        // missing or extra arguments.
        if (arguments.Count != _parameters.Length || !_parameters.Zip(arguments).All(p => Fits(p.First.ParameterType, p.Second)))
        {
            return null;
        }

        return (RoomDeed)_constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. arguments], null);
    }

    /// <summary>
    /// Nothing is converted: a long doesn't fit an int parameter, and null never fits. With the
    /// usual rule, a list of 400 texts passes and one of 401 doesn't.
    /// </summary>
    private bool Fits(Type wanted, object? value) => wanted.IsInstanceOfType(value) && value switch
    {
        string text => text.Length <= MostTextLetters,
        string[] texts => texts.Length <= Rule.MostListEntries && texts.All(static t => t.Length <= MostEntryLetters),
        int[] numbers => numbers.Length <= Rule.MostListEntries,
        _ => true,
    };
}
