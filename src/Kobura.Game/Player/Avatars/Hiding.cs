using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Marks an avatar that other players search for. Signs and lists don't show it, and its pets don't follow it.</summary>
public sealed class Hiding : Component { }
