using Kobura.Game.Multiplayer;

namespace Kobura.Game.Player;

/// <summary>
/// Has a method answer a button of the action menu. The method is static or belongs to a component of the player's avatar, and
/// takes nothing. The button itself is a line of <c>content/tables/action-menu/</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class MenuActionAttribute(string page, string button) : Attribute
{
    public string Page { get; } = page;

    public string Button { get; } = button;

    /// <summary>To what it belongs that maps and rooms may forbid.</summary>
    public Customs Custom { get; init; }

    /// <summary>Name of a property beside the method, which says whether it is on now: the button shows that. Empty for none.</summary>
    public string State { get; init; } = "";

    /// <summary>Name of a property beside the method, which says whether it can be done now: otherwise the button is grey. Empty for always.</summary>
    public string When { get; init; } = "";

    /// <summary>Whether it goes on, step by step, while the button is held.</summary>
    public bool Repeats { get; init; }

    /// <summary>What the player has to have free for it. What bars that ends first, or refuses.</summary>
    public Bars Needs { get; init; }
}
