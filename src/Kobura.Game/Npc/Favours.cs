using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

/// <summary>What others can ask of a person with a mind of their own.</summary>
public static class Favours
{
    /// <summary>Seconds for which a student stays where the player asked.</summary>
    private const float MostSeconds = 20f;

    /// <summary>Metres a second below which somebody counts as standing.</summary>
    private const float Standing = 0.1f;

    /// <summary>Metres from the player at which a student walks along.</summary>
    private const float BesideMetres = 1.5f;

    /// <summary>Comes along with somebody.</summary>
    public static readonly Engagement Follows = new("follows", Bars.Posture | Bars.Walking, Bars.Walking);

    private static readonly Engagement Waits = new("waits", Bars.Walking, Bars.Walking);

    private static readonly Engagement Poses = new("poses", Bars.Walking, Bars.Walking | Bars.Posture | Bars.Talking);

    private static readonly string[] ForPictures = ["pose-peace", "pose-heart", "pose-wink", "pose-hero", "pose-cheeks", "pose-book", "pose-magic", "pose-thumb"];

    /// <summary>Follows the asker from now on, also out of a chair. A talk that still goes on stays in the picture until all is said.</summary>
    public static void ComeAlong(this Mind mind, SceneObject with) => mind.Ask(Follows with { With = with },
        [Wait.Until(static () => !DialogueManager.Instance.IsConversationActive), Wait.Run(mind.Follow(with, AllStaticMemberVariable.STATIC_SPEED_AI_IS_FOLLOWING, BesideMetres))]);

    /// <summary>Stands where it is, and after a while goes on with its day. A talk that goes on may still want a word from it.</summary>
    public static void StayHere(this Mind mind) => mind.Ask(Waits, [Wait.Seconds(MostSeconds), Wait.Until(static () => !DialogueManager.Instance.IsConversationActive)]);

    /// <summary>Stops and stands as for a picture, each time otherwise. In a seat only the arms pose.</summary>
    public static void PoseForPicture(this Mind mind) => mind.Ask(Poses, Pose(mind));

    private static IEnumerable<Wait> Pose(Mind mind)
    {
        var animator = mind.Object.Get<Animator>()!;
        int layer = mind.Object.Get<Sitter>()?.IsSeated == true ? PersonController.Arms : PersonController.Body;
        int last = Array.IndexOf(ForPictures, animator.StateName(layer));

        // The animator notices a moment later that somebody has set off, which would end the pose.
        yield return Wait.Seconds(0.2f);
        yield return Wait.Until(() => animator.GetFloat(PaceMeter.Pace) < Standing);
        try
        {
            animator.Play(ForPictures[(last + 1) % ForPictures.Length], layer);
            yield return Wait.Seconds(MostSeconds);
        }
        finally
        {
            animator.Play(layer == PersonController.Arms ? PersonController.Free : PersonController.Moving, layer, blend: 0.4f);
        }
    }
}
