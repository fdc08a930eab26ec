/*
 * Makes a character speak to the player's avatar when it stands less than 3.2 metres away.
 * PlayerNearby answers both the urge's strength and Follow, because the player may have left or
 * begun a conversation between the two.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class GreetingPlayers
{
    private const float GreetingMetres = 3.2f;

    // Greeting a player comes before urgent needs.
    private const float UrgeStrength = 4.2f;

    [Listed]
    private static readonly Urge Greet = new(Nature.People, static mind => mind.HasTime && PlayerNearby(mind) is not null ? UrgeStrength : 0f, Follow)
    {
        CanInterrupt = true, LeastRepeatSeconds = 90f,
    };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (PlayerNearby(mind) is { } player)
        {
            // Just the type of the stored value counts: a number, even 0, makes a friend, while
            // nil or a boolean does not.
            bool isFriend = DialogueManager.Instance.Lua["Talks/" + mind.Object.Name] is double;
            mind.Greet(player, isFriend ? Temper.Of(mind.Object).LineFor("hello", mind.World) : mind.LineForPlayer());
            yield return Wait.Run(mind.Linger(turns: 1));
        }
    }

    private static SceneObject? PlayerNearby(Mind mind) =>
        Avatar.Own(GameState.World)?.Object is { } player && !DialogueManager.Instance.IsConversationActive
        && Vector3.Distance(player.Transform.Position, mind.Transform.Position) < GreetingMetres ? player : null;
}
