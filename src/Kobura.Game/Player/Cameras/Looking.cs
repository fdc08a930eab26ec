using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>What eyes see: neither people nor rails, bars and fences hide what is behind them.</summary>
public static class Looking
{
    public static bool IsInSight(this World world, Vector3 eyes, Vector3 it) => world.Get<PhysicsWorld>().CanSee(
        eyes, it, Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC), open: false);
}
