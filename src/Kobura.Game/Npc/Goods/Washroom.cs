using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>A door behind which somebody is for a moment. Nobody else goes there.</summary>
public sealed class Washroom : Component;
