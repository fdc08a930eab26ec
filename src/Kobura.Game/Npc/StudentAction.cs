using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>Something that the player asks a student to do.</summary>
public sealed record StudentAction(string Text, string Icon, Action<SceneObject> Act);
