using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

/// <summary>What stands in a room for a loose thing that somebody has moved; one can't see it.</summary>
public static class ThingTemplate
{
    public const string Name = MapThings.Thing;

    [Template(Name, IsShared = true)]
    public static void Build(SceneObject it) => it.Add<SharedThing>();
}
