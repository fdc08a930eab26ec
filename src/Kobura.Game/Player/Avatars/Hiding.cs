using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Marks an avatar that other players search for. Its name, its entry in the list of players and its pet stay hidden.</summary>
public sealed class Hiding : Component { }
