/*
 * Builds a dressed person with conversation, body, navigation, seat, voice and footsteps, and
 * spreads such work over frames. Callers wait for NextTurn and then call Make, which notes the
 * frame in _lastPersonFrame; Make itself doesn't wait.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>Creates people in a map. They stay where they are until they get a <see cref="Mind"/>.</summary>
internal static class Newcomer
{
    private const float EyeHeightMetres = 1.2f;

    private const long FramesPerPerson = 2;

    /// <summary>
    /// Starts at -2 so that the first person can come in frame 0.
    /// </summary>
    private static long _lastPersonFrame = -FramesPerPerson;

    /// <summary>
    /// The absolute difference also lets a world pass whose frame count is well below the last
    /// noted one.
    /// </summary>
    public static Wait NextTurn(World world) => Wait.Until(() => Math.Abs(world.Time.Frame - _lastPersonFrame) >= FramesPerPerson);

    public static SceneObject Make(World world, SchoolPerson who, EquippedKoburaTransfer look, Vector3 at, Quaternion turn)
    {
        _lastPersonFrame = world.Time.Frame;
        var person = world.Create(who.Name);
        person.Transform.SetPositionAndRotation(at, turn);
        (person.Tag, person.Layer) = (AllStaticMemberVariable.Tag.RESPAWN, AllStaticMemberVariable.Layer.NPCc);
        person.Dress(look);
        person.Add<ConversationTrigger>(t => t.Conversation = DialogueManager.Instance.TitleFor(who.Key));
        person.Add<CharacterBody>(static b => b.PassesPeople = true);
        // Speeds differ from 1.1 to 1.5, so people don't walk in step.
        person.Add<NavAgent>(a => (a.Speed, a.StoppingDistance, a.Areas) = (1.1f + (world.Random.NextSingle() * 0.4f), 0.3f, ArenaField.PasserbyAreas));
        person.Add<Sitter>();
        person.Add<Chirps>();
        person.Add<Footsteps>(static f => f.Volume = 0.5f);
        // The target is a function, so the gaze follows the player's avatar even if it appears
        // later. Without one the person's own position is used.
        person.Get<Face>()?.GazeTarget = () => (Avatar.Own(GameState.World)?.Transform ?? person.Transform).Position + new Vector3(0f, EyeHeightMetres, 0f);
        return person;
    }
}
