/*
 * Offers a short pause at tagged spots, during which the player's avatar thinks or looks down. The
 * kind of the place above the spot selects both the text and the movement, and Handling runs the
 * Dream routine.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

internal static class QuietPlaces
{
    public const string Tag = "QuietPlace";

    private const float MovementSeconds = 7f;

    [Listed]
    private static readonly Prompt Pause = new(Tag, static (_, it) => LabelOf(it), static (_, it) =>
        Handling.Begin(Avatar.Own(GameState.World)!.Object, Dream(Avatar.Own(GameState.World)!.Object, IsWise(it) ? "think" : "look-down"), stands: true))
    {
        RangeMetres = 2f,
        MiddleHeightMetres = 0.8f,
        // Other actions in reach have priority.
        CostBonus = -2f,
    };

    public static bool IsQuiet(string kind) => kind is nameof(Need.WISDOM) or nameof(Need.LONELY);

    private static string LabelOf(SceneObject spot) =>
        Handling.IsOwnHandBusy || DialogueSystemConversationStartEndHandler.Instance.HasJustTalked ? "" : IsWise(spot) ? "Think something over" : "Enjoy the quiet";

    /// <summary>
    /// A spot whose parent has no Place counts as not wise, so it gets "Enjoy the quiet" and
    /// "look-down".
    /// </summary>
    private static bool IsWise(SceneObject spot) => spot.Parent?.Get<Place>()?.Kind == nameof(Need.WISDOM);

    private static IEnumerable<Wait> Dream(SceneObject who, string movement)
    {
        var animator = who.Get<Animator>()!;
        try
        {
            // Two rounds of 7 seconds make a pause of 14 seconds.
            for (int i = 0; i < 2; i++)
            {
                animator.Play(movement, blend: 0.5f);
                yield return Wait.Seconds(MovementSeconds);
            }
        }
        finally
        {
            // Being in the finally block, this also runs when the enumerator is disposed halfway,
            // so the avatar does not stay in the pose.
            animator.Play(PersonController.MovingState, blend: 0.5f);
        }
    }
}
