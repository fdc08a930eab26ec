using Kobura.Engine;

namespace Kobura.Game.Resources.Building;

/// <summary>
/// A part of a map that is modelled on its own. What is <paramref name="Inside"/> given bounds is drawn only while a
/// camera is in them; without bounds it always is.
/// </summary>
public sealed record Area(string Name, Func<Model> Draw, Bounds? Inside = null, float Square = 40f);
