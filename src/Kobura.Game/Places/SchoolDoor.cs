using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>
/// The entrance of a school. Its forward direction leads inside, and its child objects mark where people go after they have come in.
/// </summary>
public sealed class SchoolDoor : Component;
