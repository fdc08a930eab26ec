/*
 * Maps the gesture names of the scene table to movements of the animator. Each flow has an entry
 * with a movement name and the layer on which it runs, and Play looks that entry up and starts it
 * on the given body. QVR_MovieLikeScene reads the same entries to learn whether a flow takes the
 * whole body or just the arms layer.
 */
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Mysteries;

public static class QVR_AnimatorManager
{
    /// <summary>
    /// The collection of scenes parses these names from text with Enum.Parse, so renaming a member
    /// breaks the table rows that use it.
    /// </summary>
    public enum AnimationCustomFlow
    {
        HEAD_NOD_00 = 10,
        HEAD_NOD_01 = 11,
        HEAD_REFUSE_00 = 12,
        HEAD_REFUSE_01 = 13,
        HEAD_IDLE_00 = 14,
        HEAD_IDLE_10 = 15,
        HEAD_IDLE_20 = 16,
        HEAD_EMBAR_00 = 18,
        HEAD_EMBAR_01 = 19,
        HEAD_GREET_01 = 20,
        HEAD_GREET_00 = 21,
        HEAD_LOOK_DOWN_00 = 22,
        HANDS_UP_RESET = 23,
        HANDS_UP_BOTH = 24,
        LEG_RESET = 27,
        LEG_SIT_DOWN_02 = 31,
        LEG_SIT_DOWN_03 = 32,
        LEG_SIT_DOWN_04 = 33,
    }

    /// <summary>
    /// A flow without an entry makes the lookups throw, so a new member of the enum needs a line
    /// here too. Flows for head and hands run on the arms layer and flows for legs on the body
    /// layer, which lets a person nod while sitting. The two resets lead back to states of the
    /// controller itself.
    /// </summary>
    public static IReadOnlyDictionary<AnimationCustomFlow, (string Movement, int Layer)> MyAnimators { get; } = new Dictionary<AnimationCustomFlow, (string, int)>
    {
        [AnimationCustomFlow.HEAD_NOD_00] = ("nod-small", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_NOD_01] = ("nod-deep", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_REFUSE_00] = ("shake-head", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_REFUSE_01] = ("refuse", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_IDLE_00] = ("listen", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_IDLE_10] = ("think", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_IDLE_20] = ("scratch-cheek", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_EMBAR_00] = ("shy", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_EMBAR_01] = ("blush", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_GREET_01] = ("wave-small", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_GREET_00] = ("wave", PersonController.ArmsLayer),
        [AnimationCustomFlow.HEAD_LOOK_DOWN_00] = ("look-down", PersonController.ArmsLayer),
        [AnimationCustomFlow.HANDS_UP_RESET] = (PersonController.FreeArmsState, PersonController.ArmsLayer),
        [AnimationCustomFlow.HANDS_UP_BOTH] = ("cheer", PersonController.ArmsLayer),
        [AnimationCustomFlow.LEG_RESET] = (PersonController.MovingState, PersonController.Body),
        [AnimationCustomFlow.LEG_SIT_DOWN_02] = ("sit-ground", PersonController.Body),
        [AnimationCustomFlow.LEG_SIT_DOWN_03] = ("sit-kneel", PersonController.Body),
        [AnimationCustomFlow.LEG_SIT_DOWN_04] = ("sit-knees", PersonController.Body),
    };

    public static void Play(Animator body, AnimationCustomFlow flow, float speed = 1f)
    {
        var (movement, layer) = MyAnimators[flow];
        body.Play(movement, layer, 0.3f, speed: speed);
    }
}
