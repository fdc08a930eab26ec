using Kobura.Engine;

namespace Kobura.Game.Resources.Building;

/// <summary>
/// A part of a map that is modelled on its own. A room has bounds from where one can see into it; it is lit evenly and
/// drawn only while a camera is in them.
/// </summary>
public sealed record Area(string Name, Func<Model> Draw, Bounds? Inside = null, float Square = 40f);
