using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Something that a part of the game offers in the pause menu. Mark a static one with [Listed], and it is there.</summary>
public sealed record PauseRow(Func<PauseMenu, Widget> Make);
