using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>On an avatar that others look for: neither their name, a list of players nor a pet beside them gives them away.</summary>
public sealed class Hiding : Component { }
