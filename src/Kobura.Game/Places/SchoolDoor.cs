using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>The entrance of a school, with its forward side inside. Its children are the places to which people go on from there.</summary>
public sealed class SchoolDoor : Component;
