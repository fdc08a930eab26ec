using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Students;

/// <summary>The invisible object that represents a student in a room.</summary>
public static class StudentTemplate
{
    public const string Name = MapThings.StudentTemplate;

    [Template(Name, IsShared = true)]
    public static void Build(SceneObject it) => it.Add<SharedStudent>();
}
