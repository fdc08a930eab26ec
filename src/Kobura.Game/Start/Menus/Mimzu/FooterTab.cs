using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>A tab that a part of the game adds behind a button of the footer, before the others. Mark a static one with [Listed].</summary>
/// <param name="Entry">What the button says, such as "Play".</param>
/// <param name="IsThere">Whether the edition has it.</param>
public sealed record FooterTab(string Entry, MenuDoor Door, Func<bool> IsThere);
