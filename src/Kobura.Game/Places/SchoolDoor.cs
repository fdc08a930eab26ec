using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>The entrance of a school, with its forward side inside. Its children mark the places where people go next.</summary>
public sealed class SchoolDoor : Component;
