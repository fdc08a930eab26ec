using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Foundation;

// What many parts of the game do with the objects of a scene.
public static partial class AllStaticMemberVariable
{
    private const string Effects = "AISplatterItem";

    public static void destroyAllWithTag(string tag)
    {
        foreach (var o in GameState.World.FindAllTagged(tag))
        {
            o.Destroy();
        }
    }

    public static void destroyAllPlayers() => destroyAllWithTag(Tag.PLAYER);

    public static void destroyAllPets() => destroyAllWithTag(Tag.PET);

    public static void destroyAllEggPets() => destroyAllWithTag(Tag.EGG_PET);

    public static void destroyAllRain() => destroyAllWithTag(Tag.RAIN);

    /// <summary>All girls, those that lie on the ground too.</summary>
    public static void destroyAllRespawn()
    {
        destroyAllWithTag(Tag.RESPAWN);
        destroyAllWithTag(Tag.RESPAWN_DEAD);
    }

    /// <summary>Lets others pass through the object and all below it, or not.</summary>
    public static void doCollider(SceneObject actualItemFromSlot, bool value)
    {
        foreach (var collider in actualItemFromSlot.AllBelow<Collider>())
        {
            collider.Enabled = value;
        }
    }

    /// <summary>Turns somebody towards a point, upright.</summary>
    public static void lookAt(SceneObject who, Vector3 point) => who.Transform.LookAt(point with { Y = who.Transform.Position.Y });

    public static void NPC_LOOK_AT_OBJECT(SceneObject npc2, SceneObject myObject) => lookAt(npc2, myObject.Transform.Position);

    /// <summary>Both face each other.</summary>
    public static void NPC_LOOK_AT_NPC_AND_NPC_LOOK_AT_NPC(SceneObject npc1, SceneObject npc2)
    {
        NPC_LOOK_AT_OBJECT(npc2, npc1);
        NPC_LOOK_AT_OBJECT(npc1, npc2);
    }

    /// <summary>A ring of dust just in front of the target.</summary>
    public static void createShockWave(SceneObject targetPlayer) => Burst("getShockWaveSplatter", targetPlayer, targetPlayer.Transform.Forward);

    /// <summary>A harmless puff just above the target.</summary>
    public static void createExplosion(SceneObject targetPlayer) => Burst("getExplosionSplatter", targetPlayer, targetPlayer.Transform.Up);

    /// <summary>Makes a player larger or smaller, in percent. In the party games all are alike.</summary>
    public static void SCALE_PLAYER(SceneObject? player, int scale)
    {
        if (!isPartyGameLoaded())
        {
            player?.Transform.LocalScale = new Vector3(scale / 100f);
        }
    }

    /// <summary>The player is carried by a mount from now on.</summary>
    public static void PLAYER_GET_LOADED_BY_X_OWNED(SceneObject myPlayer)
    {
        MIYANE_RIDES_A_HORSE = true;
        myPlayer.Get<CharacterBody>()?.Enabled = false;
        myPlayer.Get<ThirdPersonUserControl>()?.Enabled = false;
    }

    public static void RESET_HORSE_SPEED() => HORSE_SPEED_U_TURN = HORSE_SPEED_1 = HORSE_SPEED_2 = HORSE_SPEED_3 = HORSE_JUMP = false;

    /// <summary>The small sound of something that worked.</summary>
    public static void playAudioMiniSuccess()
    {
        if (BUILD_QUESSA_QZ)
        {
            AudioManagerArchive.Instance.playImpactReputationGained();
        }
        else
        {
            AudioManagerArchive.Instance.playAudioNewGCMessages();
        }
    }

    private static void Burst(string effect, SceneObject target, Vector3 towards) =>
        ResourceContainer.Instance.Make(Effects, effect, target.Transform.Position + (towards * getRandomValueFromTo(0.01f, 0.2f)));
}
