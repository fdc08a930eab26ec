/*
 * Corrects the arms of two players in each late frame, from a component on the companion. It ducks
 * the taller one for an embrace, brings joined hands to their middle, and then lays hands on the
 * bones named in Touches. Arm movements go through Reach, which keeps a smoothed share for each
 * hand in _reachShares; PlayMeeting reads those shares to tell when the hands have met. Leader and
 * How must be set before the first late frame.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <summary>
/// Moves hands together or onto the other player. Components run in the order in which they were added. This one has to follow all other animation of
/// both players, so it is added only when they meet.
/// </summary>
internal sealed class MeetingHands : Component
{
    private const float ReachStartMetres = 0.42f, FullReachMetres = 0.2f;

    private const float ApproachRatePerSecond = 8f;

    private const float MeetingSeconds = 0.25f;

    private const float WristToMiddleMetres = 0.025f;

    private const float ShoulderHeightMetres = 0.92f, MostDuckMetres = 0.2f;

    // Seen from the chest: outwards, up and forward.
    private static readonly Vector3 JoinedElbow = new(0.35f, -1f, -0.35f);

    private readonly Dictionary<Transform, float> _reachShares = [];
    /// <summary>
    /// Infinity means that they haven't met yet. This lets PlayMeeting fire once and keeps Reach
    /// from letting go beforehand.
    /// </summary>
    private double _metAt = double.PositiveInfinity;

    public SceneObject Leader { get; set; } = null!;

    public Companionship How { get; set; } = null!;

    protected override void OnLateFrame(float seconds)
    {
        if (Leader.IsDestroyed || Object.GetBelow<Skeleton>() is not { } own || Leader.GetBelow<Skeleton>() is not { } other)
        {
            return;
        }

        // Share of the remaining way to go in this frame, independent of the frame rate: at 60
        // frames a second, 1 - e^(-8/60) is about 0.12.
        float speed = 1f - MathF.Exp(-seconds * ApproachRatePerSecond);
        if (How.Embraces)
        {
            Duck();
        }

        if (How.Hands is { } hands && own[hands.Companion + "Hand"] is { } mine && other[hands.Leader + "Hand"] is { } theirs)
        {
            var (middle, way) = ((mine.Position + theirs.Position) / 2f, mine.Position - theirs.Position);
            // Each wrist stops 2.5 centimetres from the middle on its own side. Wrists at the same
            // point have no direction, and normalizing zero would give NaN.
            way = way.LengthSquared() > 1e-6f ? Vector3.Normalize(way) * WristToMiddleMetres : Vector3.Zero;
            Reach(own, hands.Companion, middle + way, JoinedElbow, speed);
            Reach(other, hands.Leader, middle - way, JoinedElbow, speed);
            PlayMeeting(middle);
        }

        LayOn(own, other, How.Touches.Companion, speed);
        LayOn(other, own, How.Touches.Leader, speed);
        if (How.Embraces)
        {
            PlayMeeting((own["Head"]!.Position + other["Head"]!.Position) / 2f);
        }
    }

    protected override void OnDestroy()
    {
        // DuckMetres keeps its last value, so both have to be straightened here.
        Duck(Object, 0f);
        Duck(Leader, 0f);
    }

    private void Duck()
    {
        // Half the difference in shoulder height. With scales 1.17 and 0.95 the leader ducks 0.22
        // * 0.92 / 2, about 0.1 metres, and the companion's negative value is clamped to 0.
        float taller = (Leader.Transform.WorldScale.Y - Transform.WorldScale.Y) * ShoulderHeightMetres / 2f;
        Duck(Leader, taller);
        Duck(Object, -taller);
    }

    private static void Duck(SceneObject who, float metres) =>
        who.Get<PlantedFeet>()?.DuckMetres = Math.Clamp(metres, 0f, MostDuckMetres * who.Transform.WorldScale.Y);

    private void PlayMeeting(Vector3 at)
    {
        if (_metAt > World.Time.Now && !How.CanWalk && _reachShares.Values.Any(static m => m > 0.85f))
        {
            _metAt = World.Time.Now;
            ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", at);
            AudioManagerArchive.Instance.PlayAt(How.Embraces ? "handsSoft" : "handsClap", at);
        }
    }

    private void LayOn(Skeleton body, Skeleton other, IReadOnlyList<Touch> touches, float speed)
    {
        foreach (var touch in touches)
        {
            var (hand, bone) = (body[touch.Hand + "Hand"]!, other[touch.Bone]!);
            float much = Reach(body, touch.Hand, bone.Point(touch.At), touch.Elbow, speed);
            var flat = Angles.Between(hand.Direction(-Vector3.UnitY), Vector3.Normalize(bone.Direction(touch.Palm)));
            // The palm turns only as far as the arm has reached, after Reach has placed the hand.
            hand.Rotation = Quaternion.Slerp(Quaternion.Identity, flat, much) * hand.Rotation;
        }
    }

    private static Vector3 Sided(string side, Vector3 right) => side == "Right" ? right : right with { X = -right.X };

    /// <returns>How far the hand has moved to its goal, from 0 to 1.</returns>
    private float Reach(Skeleton body, string side, Vector3 place, Vector3 elbow, float speed)
    {
        var (upper, lower, hand, chest) = (body[side + "Arm"]!, body[side + "ForeArm"]!, body[side + "Hand"]!, body["Spine3"]!);
        float far = Vector3.Distance(hand.Position, place);
        if (How.Embraces)
        {
            // An embracing arm counts as arrived once the place is within its length.
            far = Vector3.Distance(upper.Position, place) - Vector3.Distance(upper.Position, lower.Position) - Vector3.Distance(lower.Position, hand.Position);
        }

        // Measured in the companion's size, for both bodies.
        far /= Transform.WorldScale.Y;
        float much = _reachShares.GetValueOrDefault(hand);
        // Walking hands stay joined. Others reach by nearness, so 0.31 metres gives (0.42 - 0.31)
        // / 0.22 = 0.5, and let go 0.25 seconds after meeting; embracing arms don't let go.
        float wanted = How.CanWalk ? 1f : !How.Embraces && World.Time.Now > _metAt + MeetingSeconds ? 0f : Math.Clamp((ReachStartMetres - far) / (ReachStartMetres - FullReachMetres), 0f, 1f);
        _reachShares[hand] = much += (wanted - much) * speed;
        LimbSolver.Reach(upper, lower, hand, place, chest.Direction(Sided(side, elbow)), -Vector3.UnitZ, much);
        return much;
    }
}
