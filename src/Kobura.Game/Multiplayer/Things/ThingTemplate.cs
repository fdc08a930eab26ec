using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

public static class ThingTemplate
{
    public const string Name = MapThings.ThingTemplate;

    [Template(Name, IsShared = true)]
    public static void Build(SceneObject it) => it.Add<SharedThing>();
}
