/*
 * Turns a player's request into an engagement of a person's Mind. Each extension method gives
 * Mind.Ask an engagement and the waits that carry it out. Pose is an iterator, so its steps run
 * only as those waits are taken.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

/// <summary>Things that players can ask of people with a <see cref="Mind"/>.</summary>
public static class Favours
{
    private const float StaySeconds = 20f;

    private const float StandingMetresPerSecond = 0.1f;

    private const float FollowMetres = 1.5f;

    public static readonly Engagement Follows = new("follows", Bars.Posture | Bars.Walking, Bars.Walking);

    private static readonly Engagement Waits = new("waits", Bars.Walking, Bars.Walking);

    private static readonly Engagement Poses = new("poses", Bars.Walking, Bars.Walking | Bars.Posture | Bars.Talking);

    private static readonly string[] PicturePoses = ["pose-peace", "pose-heart", "pose-wink", "pose-hero", "pose-cheeks", "pose-book", "pose-magic", "pose-thumb"];

    public static void ComeAlong(this Mind mind, SceneObject with) => mind.Ask(Follows with { With = with },
        [Wait.Until(static () => !DialogueManager.Instance.IsConversationActive), Wait.Run(mind.Follow(with, AllStaticMemberVariable.STATIC_SPEED_AI_IS_FOLLOWING, FollowMetres))]);

    /// <summary>
    /// The twenty seconds come first. A conversation that is still active then prolongs the stay
    /// until it ends.
    /// </summary>
    public static void StayHere(this Mind mind) => mind.Ask(Waits, [Wait.Seconds(StaySeconds), Wait.Until(static () => !DialogueManager.Instance.IsConversationActive)]);

    public static void PoseForPicture(this Mind mind) => mind.Ask(Poses, Pose(mind));

    private static IEnumerable<Wait> Pose(Mind mind)
    {
        var animator = mind.Object.Get<Animator>()!;
        // Somebody who sits poses with the arms layer, so the body layer keeps its own animation.
        int layer = mind.Object.Get<Sitter>()?.IsSeated == true ? PersonController.ArmsLayer : PersonController.Body;

        // A person who has just begun to walk still has a low pace, and walking would end the pose.
        yield return Wait.Seconds(0.2f);
        yield return Wait.Until(() => animator.GetFloat(PaceMeter.Pace) < StandingMetresPerSecond);
        try
        {
            animator.Play(PicturePoses[mind.World.Random.Next(PicturePoses.Length)], layer);
            yield return Wait.Seconds(StaySeconds);
        }
        finally
        {
            // Also runs if the iterator is disposed during the pose. It must use the layer chosen
            // at the start, since that is where the pose was played.
            animator.Play(layer == PersonController.ArmsLayer ? PersonController.FreeArmsState : PersonController.MovingState, layer, blend: 0.4f);
        }
    }
}
