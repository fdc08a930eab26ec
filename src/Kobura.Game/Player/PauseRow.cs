using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>An entry that a part of the game adds to the pause menu. Mark a static field of this type with [Listed].</summary>
public sealed record PauseRow(Func<PauseMenu, Widget> Make);
