using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>A number on the player's card in the start menu, in place of loyalty points and runes. Mark a static field with [Listed].</summary>
/// <param name="Door">The screen that a click opens.</param>
/// <param name="IsThere">Whether the edition has the number.</param>
public sealed record CardNumber(MenuDoor Door, string Icon, string Tip, Func<string> Value, Func<bool> IsThere)
{
    public string Screen => Door.Screen;
}
