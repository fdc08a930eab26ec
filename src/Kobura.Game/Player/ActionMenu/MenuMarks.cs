/*
 * Collects the methods marked with the menu attributes once and files them under keys such as
 * "PAGE/V1", or under the name of a list about an object. A button's action is handed out as a
 * delegate that asks the house rules when it runs, then either invokes the marked method by
 * reflection or toggles a list whose rows come from the methods filed under that key. Instance
 * methods run on a component that is looked up anew for each call.
 */
using System.Reflection;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

public static class MenuMarks
{
    private static readonly MethodInfo[] Methods =
    [
        .. GameCode.Marked<MenuActionAttribute>().Union(GameCode.Marked<MenuRowsAttribute>()).Cast<MethodInfo>(),
    ];

    /// <summary>
    /// ToDictionary throws on a repeated key, so only one method may answer a button. Rows may
    /// share a key. Both tables read Methods, which must stay above them because static fields are
    /// initialised in textual order.
    /// </summary>
    private static readonly Dictionary<string, (MethodInfo Method, MenuActionAttribute Mark)> Actions = Methods
        .SelectMany(static m => m.GetCustomAttributes<MenuActionAttribute>(false).Select(a => (Method: m, Mark: a)))
        .ToDictionary(static a => $"{a.Mark.Page}/{a.Mark.Button}");

    private static readonly ILookup<string, (MethodInfo Method, MenuRowsAttribute Mark)> Rows = Methods
        .SelectMany(static m => m.GetCustomAttributes<MenuRowsAttribute>(false).Select(a => (Method: m, Mark: a)))
        .OrderBy(static r => r.Mark.Order).ThenBy(static r => r.Method.DeclaringType!.Name, StringComparer.Ordinal)
        .ToLookup(static r => r.Mark.List);

    /// <summary>As "PAGE/V1".</summary>
    public static IEnumerable<string> Buttons => Actions.Keys.Concat(Rows.Select(static r => r.Key).Where(static k => k.Contains('/')));

    public static bool Answers(string page, string button) => Actions.ContainsKey($"{page}/{button}") || Rows.Contains($"{page}/{button}");

    /// <summary>
    /// Null if nothing is marked for the button. A single action wins over rows with the same key.
    /// A list is checked against the customs of its methods combined.
    /// </summary>
    internal static Action? ActionOf(ActionMenu menu, string page, string button)
    {
        string key = $"{page}/{button}";
        return Actions.TryGetValue(key, out var action) ? UnlessForbidden(action.Mark.Custom, () => Use(action.Method, action.Mark.Needs))
            : Rows.Contains(key) ? UnlessForbidden(
                Rows[key].Aggregate(Customs.None, static (all, r) => all | r.Mark.Custom), () => menu.ToggleList(menu.Page[button].Text, () => RowsOf(key)))
            : null;
    }

    internal static bool IsOn(string page, string button) =>
        Actions.TryGetValue($"{page}/{button}", out var action) && action.Mark.State.Length > 0 && Says(action.Method, action.Mark.State);

    /// <summary>
    /// Without a mark or a When property the button counts as ready, whereas IsOn answers false in
    /// the same case.
    /// </summary>
    internal static bool IsReady(string page, string button) =>
        !Actions.TryGetValue($"{page}/{button}", out var action) || action.Mark.When.Length == 0 || Says(action.Method, action.Mark.When);

    internal static bool Repeats(string page, string button) => Actions.TryGetValue($"{page}/{button}", out var action) && action.Mark.Repeats;

    /// <summary>A list about a person or thing needs that object.</summary>
    public static IReadOnlyList<ActionRow> RowsOf(string list, SceneObject? about = null) =>
        [.. Rows[list].SelectMany(r => (IEnumerable<ActionRow>?)Call(r.Method, about) ?? [])];

    private static Action UnlessForbidden(Customs custom, Action act) => () =>
    {
        if (GameState.World.Get<HouseRules>().WhyNot(custom) is { } refusal)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(refusal);
        }
        else
        {
            act();
        }
    };

    /// <summary>
    /// Only an explicit false from Free stops the action; without own engagements it goes ahead.
    /// </summary>
    private static void Use(MethodInfo method, Bars needs)
    {
        if (needs == Bars.None || Engagements.Own?.Free(needs) != false)
        {
            Call(method);
        }
    }

    /// <summary>
    /// The object is passed only if there is one, so the method's parameters must match. Without an
    /// owner the result is null, which RowsOf turns into no rows. Exceptions of the method arrive
    /// unwrapped.
    /// </summary>
    private static object? Call(MethodInfo method, SceneObject? about = null)
    {
        object? owner = method.IsStatic ? null : OwnerOf(method);
        return method.IsStatic || owner is not null
            ? method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, about is null ? null : [about], null)
            : null;
    }

    /// <summary>
    /// The property may be static even if the method isn't. If an owner is needed and missing, the
    /// answer is false.
    /// </summary>
    private static bool Says(MethodInfo method, string property)
    {
        var it = method.DeclaringType!.GetProperty(property, BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!;
        object? owner = it.GetMethod!.IsStatic ? null : OwnerOf(method);
        return (it.GetMethod.IsStatic || owner is not null) && it.GetValue(owner) is true;
    }

    /// <summary>
    /// The avatar's components come before the camera's, and the first match is taken.
    /// </summary>
    private static Component? OwnerOf(MethodInfo method) =>
        new[] { Avatar.Own(GameState.World)?.Object, UIOptions.Instance.mainCamera1?.Object }
            .SelectMany(static o => o?.Components ?? []).FirstOrDefault(method.DeclaringType!.IsInstanceOfType);
}
