/*
 * Turns a name from a plan into a model by reflection. Find asks Known for a maker and runs it; on
 * the first use of a name, Resolve picks a thing (names with a slash), a static Prop field or a
 * static method, for which Caller prepares the arguments. Names that match nothing are remembered
 * as null, while a bad or missing value throws before anything is stored, so it throws again on
 * the next try.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Places.Story;

/// <summary>
/// Finds models by their names in the code, such as "FlowerPot.Fern" or "House.Draw(7)".
/// The plans in content/places use these names: after a rename, change the plans too.
/// </summary>
internal static class Kit
{
    private const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// Keyed by class name without namespace, case-sensitive; if two classes share a name, the
    /// first one found wins.
    /// </summary>
    private static readonly Dictionary<string, Type> Types = GameCode.Assemblies
        .SelectMany(static a => MarkedCode.StaticClasses(a, static space =>
            space is "Kobura.Stage.Models" or "Kobura.Game.Mysteries" || space.StartsWith("Kobura.Game.Places", StringComparison.Ordinal)))
        .GroupBy(static t => t.Name).ToDictionary(static g => g.Key, static g => g.First());

    private static readonly Dictionary<string, Color> Colors = typeof(Palette).GetFields(Static)
        .Where(static f => f.FieldType == typeof(Color)).ToDictionary(static f => f.Name, static f => (Color)f.GetValue(null)!);

    private static readonly ConcurrentDictionary<string, Func<Model>?> Known = [];

    /// <summary>Callers must not change the model, because it may be shared.</summary>
    public static Model? Find(string name) => Known.GetOrAdd(name, Resolve)?.Invoke();

    /// <summary>
    /// A palette name goes before a hex value. The method hides the type Color inside this class,
    /// hence Engine.Color.
    /// </summary>
    public static Color? Color(string name) =>
        Colors.TryGetValue(name, out var color) || Engine.Color.TryFromHex(name, out color) ? color : null;

    private static Func<Model>? Resolve(string name)
    {
        if (name.Contains('/'))
        {
            return Thing.Find(name) is { } thing ? () => thing.Model : null;
        }

        int open = name.IndexOf('(');
        string[] path = (open < 0 ? name : name[..open]).Split('.');
        // "House.Draw(7)" gives the path House, Draw and the value "7". Values are not trimmed, so
        // a palette name must follow its comma directly, and empty ones are dropped, so none can
        // be skipped.
        string[] values = open < 0 ? [] : name[(open + 1)..].TrimEnd(')').Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (!Types.TryGetValue(path[0], out var type))
        {
            return null;
        }

        string member = path.Length > 1 ? path[1] : "Prop";
        return type.GetField(member, Static)?.GetValue(null) is Prop prop ? () => prop.Model
            : type.GetMethod(member, Static) is { } method ? Caller(method, values)
            : null;
    }

    /// <summary>Null if the method neither returns a model nor draws into one.</summary>
    private static Func<Model>? Caller(MethodInfo method, string[] values)
    {
        int next = 0;
        // Parameters are filled from left to right. A Model, a Vector3 or "yaw" takes no value
        // from the name, so plans must leave these out; surplus values are ignored.
        object?[] filled = Array.ConvertAll(method.GetParameters(), p =>
            p.ParameterType == typeof(Model) ? null
            : p.ParameterType == typeof(Vector3) ? Vector3.Zero
            : p.Name == "yaw" ? 0f
            : next < values.Length ? Convert(values[next++], p.ParameterType)
            : p.HasDefaultValue ? p.DefaultValue : throw new FormatException($"\"{method.DeclaringType!.Name}.{method.Name}\" needs a value for {p.Name}"));
        if (method.ReturnType == typeof(Prop))
        {
            return () => ((Prop)method.Invoke(null, filled)!).Model;
        }

        if (method.ReturnType == typeof(Model))
        {
            return () => (Model)method.Invoke(null, filled)!;
        }

        int into = Array.FindIndex(method.GetParameters(), static p => p.ParameterType == typeof(Model));
        return into < 0 ? null : () =>
        {
            var model = new Model();
            // Each call copies the arguments, so calls running at the same time do not draw into
            // each other's model.
            object?[] all = [.. filled];
            all[into] = model;
            method.Invoke(null, all);
            return model;
        };
    }

    private static object Convert(string value, Type type) =>
        type == typeof(Color) ? Color(value) ?? throw new FormatException($"\"{value}\" is no colour") : System.Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
}
