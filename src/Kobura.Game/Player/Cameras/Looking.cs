/*
 * Helps other code to find the camera that draws to the screen and to test whether one point can
 * be seen from another.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

public static class Looking
{
    /// <summary>
    /// Cameras that draw into a target are left out. The result is null if no other remains.
    /// </summary>
    public static Camera? ShownCamera(this World world) => world.All<Camera>().Where(static c => c.Target is null).MaxBy(static c => c.Order);

    /// <summary>People, rails, bars and fences don't block the view.</summary>
    public static bool IsInSight(this World world, Vector3 eyes, Vector3 it) => world.Get<PhysicsWorld>().CanSee(
        eyes, it, Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC), open: false);
}
