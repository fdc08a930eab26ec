using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage;

// What many parts of the game do with the objects of a scene.
public static partial class AllStaticMemberVariable
{
    /// <summary>Turns somebody towards a point, upright.</summary>
    public static void lookAt(SceneObject who, Vector3 point) => who.Transform.LookAt(point with { Y = who.Transform.Position.Y });

    public static void NPC_LOOK_AT_OBJECT(SceneObject npc2, SceneObject myObject) => lookAt(npc2, myObject.Transform.Position);
}
