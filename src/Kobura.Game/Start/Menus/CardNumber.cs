using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>A number on the player's card in the start menu, in place of loyalty points and runes. Mark a static field with [Listed].</summary>
public sealed record CardNumber(MenuDoor Door, string Icon, string Tip, Func<string> Value, Func<bool> IsInEdition)
{
    public string Screen => Door.Screen;
}
