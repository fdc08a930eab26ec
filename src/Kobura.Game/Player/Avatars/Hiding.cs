using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Marks an avatar that hides in a party game.</summary>
public sealed class Hiding : Component { }
