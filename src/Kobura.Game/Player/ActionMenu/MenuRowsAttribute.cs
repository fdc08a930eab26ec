using Kobura.Game.Multiplayer;

namespace Kobura.Game.Player;

/// <summary>
/// Has a method give rows of a list in the action menu: all rows of a list are those of all methods that are marked for it. The
/// method is static or belongs to a component of the player's avatar, and returns <see cref="ActionRow"/>s.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class MenuRowsAttribute : Attribute
{
    /// <summary>The list that a button of the menu opens.</summary>
    public MenuRowsAttribute(string page, string button) => List = $"{page}/{button}";

    /// <summary>The list of what to do with a person or thing, such as "STUDENT"; the method takes it.</summary>
    public MenuRowsAttribute(string about) => List = about;

    public string List { get; }

    /// <summary>The lower come first.</summary>
    public int Order { get; init; }

    /// <summary>To what it belongs that maps and rooms may forbid.</summary>
    public Customs Custom { get; init; }
}
