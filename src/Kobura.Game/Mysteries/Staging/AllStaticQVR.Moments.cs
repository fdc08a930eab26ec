/*
 * Starts one-time animations on characters: the overload for a list resolves each entry's name to
 * an object and hands it to the overload for a single one.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;

namespace Kobura.Game.Mysteries;

public static partial class AllStaticQVR
{
    private const string NobodyNamed = "[...]";

    /// <param name="delay">Seconds until the movement begins.</param>
    public static void playOneTimeAnimationFor(SceneObject targetPlayer, string aNIMATION_STATE, float delay) =>
        targetPlayer.Get<ThirdPersonCharacter>()?.setSpecialAnimationStateWithAutoReset(aNIMATION_STATE, true, delay);

    public static void playOneTimeAnimationFor(QVRJSONAnimationStates states)
    {
        foreach (var entry in states.chars.Where(static e => IsPersonChosen(e.npc)))
        {
            // "Player" means the player's own avatar; other names are looked up in the world. An
            // entry whose person isn't found is skipped, and the rest still play.
            if ((entry.npc == "Player" ? Avatar.Own(GameState.World)?.Object : GameState.World.Find(entry.npc)) is { } who)
            {
                playOneTimeAnimationFor(who, entry.state, entry.delay);
            }
        }
    }

    private static bool IsPersonChosen(string npc) => npc is not ("" or NobodyNamed);
}
