using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using static Kobura.Protocol.Mysteries.QVRJSONAnimationExtraActions;

namespace Kobura.Game.Mysteries;

// Short scripted moments of a story: people show something once, turn to each other, and the camera moves.
public static partial class AllStaticQVR
{
    private const string NobodyNamed = "[...]";

    // Two people who talk stand this far from each other; closer than the first, one steps back.
    private const float TooClose = 0.45f, Apart = 0.6f;

    /// <summary>Shows a gesture once, after the delay; it ends by itself.</summary>
    public static void playOneTimeAnimationFor(SceneObject targetPlayer, string aNIMATION_STATE, float delay) =>
        targetPlayer.Get<ThirdPersonCharacter>()?.setSpecialAnimationStateWithAutoReset(aNIMATION_STATE, true, delay);

    public static void playOneTimeAnimationFor(QVRJSONAnimationStates states)
    {
        foreach (var entry in states.chars.Where(static e => Names(e.npc)))
        {
            if ((entry.npc == "Player" ? Avatar.Own(GameState.World)?.Object : GameState.World.Find(entry.npc)) is { } who)
            {
                playOneTimeAnimationFor(who, entry.state, entry.delay);
            }
        }
    }

    public static void playOneTimeExtraActions(QVRJSONAnimationExtraActions actions)
    {
        foreach (var entry in actions.actions.Where(static e => Names(e.npc1)))
        {
            if (entry.delay > 0f)
            {
                Avatar.Own(GameState.World)?.StartRoutine(Later(entry));
            }
            else
            {
                Turn(entry);
            }
        }

        static IEnumerable<Wait> Later(QVRJSONAnimationExtraAction entry)
        {
            yield return Wait.Seconds(entry.delay);
            Turn(entry);
        }
    }

    /// <summary>Whoever has that name, else the player.</summary>
    public static SceneObject? getNPCorPlayer(string npc1) => GameState.World.Find(npc1) ?? Avatar.Own(GameState.World)?.Object;

    /// <summary>All moves start now; their own delays put them in order.</summary>
    public static void playOneTimeCameraControl(QVRJSONCameraControls controls)
    {
        if (GameState.World.Find(AllStaticMemberVariable.CANVAS.SequenceCamera) is { } camera)
        {
            foreach (var control in controls.camera.Where(static c => c.pos is not null))
            {
                camera.Add<QVRMoveSequenceCameraWithDelay>().moveCameraWithDelay(control);
            }
        }
    }

    private static void Turn(QVRJSONAnimationExtraAction entry)
    {
        if (getNPCorPlayer(entry.npc1) is not { } first || getNPCorPlayer(entry.npc2) is not { } second || first == second)
        {
            return;
        }

        if (entry.action == "lookAt")
        {
            if (Vector3.DistanceSquared(first.Transform.Position, second.Transform.Position) < TooClose)
            {
                first.Transform.Position = second.Transform.Position + (second.Transform.Forward * Apart);
            }

            AllStaticMemberVariable.NPC_LOOK_AT_NPC_AND_NPC_LOOK_AT_NPC(first, second);
        }
        else if (entry.action == "lookAtObject")
        {
            AllStaticMemberVariable.NPC_LOOK_AT_OBJECT(first, second);
        }
    }

    private static bool Names(string npc) => npc is not ("" or NobodyNamed);
}
