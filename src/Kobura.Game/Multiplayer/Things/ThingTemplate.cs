using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

/// <summary>What stands in a room for a loose thing that somebody has moved; one can't see it.</summary>
public static class ThingTemplate
{
    public const string Name = "room/thing";

    [Template(Name, IsShared = true)]
    public static void Build(SceneObject it) => it.Add<SharedThing>();
}
