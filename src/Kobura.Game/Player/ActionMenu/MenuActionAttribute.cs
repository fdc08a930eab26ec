using Kobura.Game.Multiplayer;

namespace Kobura.Game.Player;

/// <summary>
/// Lets a method answer a button of the action menu. The method is static or belongs to a component of the player's avatar or camera, and has no
/// parameters. The button itself is a line of <c>content/tables/action-menu/</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class MenuActionAttribute(string page, string button) : Attribute
{
    public string Page { get; } = page;

    public string Button { get; } = button;

    public Customs Custom { get; init; }

    /// <summary>Name of the property that tells whether the action is on, in the class of the method; empty for none.</summary>
    public string State { get; init; } = "";

    /// <summary>Name of the property that tells whether the action is possible, in the class of the method; empty for none.</summary>
    public string When { get; init; } = "";

    public bool Repeats { get; init; }

    /// <summary>What the player must have free for the action. Conflicting actions end first, or the action is refused.</summary>
    public Bars Needs { get; init; }
}
