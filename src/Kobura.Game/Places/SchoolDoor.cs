using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>The entrance of a school. Its forward side is inside. Its children mark the places where people go next.</summary>
public sealed class SchoolDoor : Component;
