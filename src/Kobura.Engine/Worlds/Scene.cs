/*
 * Groups objects by their root objects, from which Objects walks all the others. SceneObject keeps
 * Roots up to date when a parent changes, and a root object can be active only while IsLive is
 * true.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Its objects are inactive until it goes live.</summary>
public sealed class Scene
{
    internal Scene(World world, string name)
    {
        World = world;
        Name = name;
    }

    public World World { get; }

    public string Name { get; }

    public bool IsLive { get; internal set; }

    internal List<SceneObject> Roots { get; } = [];

    public IEnumerable<SceneObject> Objects => Roots.SelectMany(static r => r.Tree());

    public SceneObject Add(string name, Vector3 position = default, Vector3 angles = default)
    {
        var o = World.CreateIn(this, name, null);
        o.Transform.LocalPosition = position;
        o.Transform.LocalAngles = angles;
        return o;
    }

    /// <summary>The name has no "(Clone)", unlike that of an object made during play.</summary>
    public SceneObject Place(string template, Vector3 position = default, Vector3 angles = default, string? name = null)
    {
        var o = World.SpawnIn(this, template, position, Angles.ToRotation(angles), null);
        // Without a given name, the part after the last slash is used: "Props/Crate" gives
        // "Crate". Without a slash, LastIndexOf gives -1 and the whole template name remains.
        o.Name = name ?? template[(template.LastIndexOf('/') + 1)..];
        return o;
    }
}
