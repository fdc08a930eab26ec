using Kobura.Game.Multiplayer;

namespace Kobura.Game.Player;

/// <summary>
/// Lets a method add rows to a list in the action menu. Several methods can add rows to one list. The method is static or belongs to a component of
/// the player's avatar or camera, and returns <see cref="ActionRow"/>s.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class MenuRowsAttribute : Attribute
{
    public MenuRowsAttribute(string page, string button) => List = $"{page}/{button}";

    /// <summary>Adds rows to the list of actions for a person or thing, such as "STUDENT". The method gets the object.</summary>
    public MenuRowsAttribute(string about) => List = about;

    public string List { get; }

    public int Order { get; init; }

    public Customs Custom { get; init; }
}
