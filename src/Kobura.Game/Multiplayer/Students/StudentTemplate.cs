using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Students;

public static class StudentTemplate
{
    public const string Name = MapThings.StudentTemplate;

    [Template(Name, IsShared = true)]
    public static void Build(SceneObject it) => it.Add<SharedStudent>();
}
