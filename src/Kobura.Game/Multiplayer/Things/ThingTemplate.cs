using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

/// <summary>The invisible object that represents a moved thing in a room.</summary>
public static class ThingTemplate
{
    public const string Name = MapThings.ThingTemplate;

    [Template(Name, IsShared = true)]
    public static void Build(SceneObject it) => it.Add<SharedThing>();
}
