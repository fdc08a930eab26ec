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

    /// <summary>Name of a property beside the method that tells whether the action is on; empty for none.</summary>
    public string State { get; init; } = "";

    /// <summary>Name of a property beside the method that tells whether the action is possible; empty for none.</summary>
    public string When { get; init; } = "";

    public bool Repeats { get; init; }

    /// <summary>What the player must have free for the action. Conflicting actions end first, or the action is refused.</summary>
    public Bars Needs { get; init; }
}
