/*
 * Turns objects toward a point moved to their own height, so a higher or lower target doesn't tilt
 * them.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static void lookAt(SceneObject who, Vector3 point) => who.Transform.LookAt(point with { Y = who.Transform.Position.Y });

    public static void NPC_LOOK_AT_OBJECT(SceneObject npc2, SceneObject myObject) => lookAt(npc2, myObject.Transform.Position);
}
