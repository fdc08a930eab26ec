using Kobura.Engine;

namespace Kobura.Game.Resources.Building;

/// <summary>
/// A part of a map that is modelled on its own. Rooms have boxes from where one can see into them; they are lit
/// evenly and drawn only while a camera is in one of these.
/// </summary>
public sealed record Area(string Name, Func<Model> Draw, IReadOnlyList<Bounds>? Inside = null, float Square = 40f);
