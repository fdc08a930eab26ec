/*
 * Couples two avatars, a leader and a companion who is placed beside the leader in each late
 * frame. Join sets up the companion's side and Lead the leader's; both call Leave first, which
 * undoes either role. Note and Show carry the pair between games as a number for the kind of
 * companionship and two player numbers. Show joins only when the leader's own Companion names this
 * player too. OnLateFrame moves the companion and ends the pairing when the leader is gone, leans
 * too far or, for the own avatar, is too far off.
 */
using System.Buffers.Binary;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Interactions;

/// <summary>
/// Keeps an avatar beside another one, its leader. Each player's game works out the place itself, so that hands meet on every screen.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class Companion : AvatarPart, IShown, IFillsHands
{
    private static readonly Engagement Kind = new("goes along", Bars.None, Bars.Walking);

    /// <summary>
    /// Tried in this order, so the wanted direction wins, then the smallest turn to either side.
    /// </summary>
    private static readonly float[] OpenWayDegrees = [0f, 30f, -30f, 60f, -60f, 90f, -90f, 130f, -130f, 180f];

    private const float ShoulderRoomDegrees = 20f;

    private const float ArrivalPauseSeconds = 0.1f;

    // If the leader leans further, the companion would lie on the leader's body or hang head down.
    private const float LeastUprightCosine = 0.9f;

    private const float LeastHeadOverHipsMetres = 0.2f;

    private MeetingHands? _hands;
    private Routine? _moves;
    /// <summary>
    /// Empty means that no movement is playing or no flag is held.
    /// </summary>
    private string _movement = "", _heldFlag = "";
    private int _layer;
    /// <summary>
    /// Where the companion stood on joining: the start of the glide to the leader and the first
    /// place offered on leaving.
    /// </summary>
    private Vector3 _startPosition;
    private Quaternion _startRotation;
    private float _joinedSeconds;
    /// <summary>
    /// Once true it stays so until the next Join, so the companion doesn't move in and out when
    /// somebody bows and rises.
    /// </summary>
    private bool _staysApart;

    /// <summary>Null if the avatar is alone or leads.</summary>
    public Companionship? How { get; private set; }

    public Avatar? Leader { get; private set; }

    /// <summary>Number of the player; 0 for none.</summary>
    public int LedPlayer { get; private set; }

    private Companionship? LedHow { get; set; }

    bool IFillsHands.FillsHands => !HasFreeHands;

    /// <summary>
    /// Looks at the role as companion first, then as leader. An avatar in neither role has free
    /// hands.
    /// </summary>
    public bool HasFreeHands => (How ?? LedHow)?.NeedsHands != true;

    int IShown.Length => 1 + (2 * sizeof(int));

    /// <summary>
    /// Leave must come first: it clears the fields set below, and it may move the own avatar, whose
    /// position is then taken as the start.
    /// </summary>
    public void Join(Avatar leader, Companionship how)
    {
        Leave();
        (Leader, How) = (leader, how);
        (_startPosition, _startRotation, _joinedSeconds, _staysApart) = (Transform.Position, Transform.Rotation, 0f, false);
        if (Body.m_Capsule is { } body)
        {
            // The capsule is switched off while OnLateFrame sets the position; without this, old
            // speed would remain for when Leave switches it on again.
            body.WalkVelocity = body.ExtraVelocity = Vector3.Zero;
            body.Enabled = false;
        }

        Engagements.Begin(Kind);
        TellOnlookers(how.OnlookerTexts.Start);
        if (how.HandsMeet)
        {
            _hands = Object.Add<MeetingHands>(h => (h.Leader, h.How) = (leader.Object, how));
        }

        Hold(how.AnimatorFlags.Companion);
        Move(how, how.Movements.Companion, leader);
    }

    /// <summary>
    /// For the leader's side. It keeps only the companion's number and never fills How or Leader,
    /// so OnLateFrame doesn't move the leader.
    /// </summary>
    public void Lead(Avatar companion, Companionship how)
    {
        Leave();
        (LedPlayer, LedHow) = (companion.PlayerNumber, how);
        // If the pair needs room, the leader first turns to where there is enough, starting from
        // the companion's direction.
        if (how.RoomMetres > 0f)
        {
            Body.TurnTo(Transform.Position + OpenWay(companion.Transform.Position - Transform.Position, how.RoomMetres));
        }

        Hold(how.AnimatorFlags.Leader);
        Move(how, how.Movements.Leader, companion);
    }

    /// <param name="standUp">Puts the avatar on its feet; null if it stands already.</param>
    public void Leave(Action? standUp = null)
    {
        // Kept because the field is cleared below, while the last step still needs it.
        var leader = Leader;
        _moves?.Stop();
        // Stops the animation only if it is still the one started here; another state that has
        // replaced it plays on.
        if (_movement.Length > 0 && Object.Get<Animator>() is { IsLed: false } animator && animator.StateName(_layer) == _movement)
        {
            animator.Play(_layer == PersonController.Body ? PersonController.MovingState : PersonController.FreeArmsState, _layer);
        }

        (_moves, _movement, LedPlayer, LedHow) = (null, "", 0, null);
        Hold("");
        // Together may have switched it off.
        Object.Get<PaceMeter>()?.Enabled = true;
        _hands?.Destroy();
        _hands = null;
        if (How is not null)
        {
            // Must come before Leader is cleared, since TellOnlookers names the leader.
            TellOnlookers(How.OnlookerTexts.End);
            (Leader, How) = (null, null);
            Engagements.End(Kind);
            Body.m_Capsule?.Enabled = true;

            // A leaning leader may have tilted the avatar. On a small planet it becomes upright by itself.
            if (IsOwn && Body.m_Capsule is { Gravity: null } body)
            {
                Transform.Rotation = Angles.Upright(Transform.Rotation, body.Up);
            }
        }

        standUp?.Invoke();
        if (IsOwn && leader is not null)
        {
            // Offers the starting place first, then the present one, then the leader's. If the
            // leader is destroyed or has leapt away, the starting place stands in for the
            // leader's.
            Transform.Position = Surroundings.FirstFree(Object, _startPosition, Transform.Position, IsNear(leader) ? leader.Transform.Position : _startPosition);
        }
    }

    /// <summary>
    /// Nine bytes: the kind at 0, the leader's number at 1 to 4 and the led player's at 5 to 8.
    /// Show must read the same layout.
    /// </summary>
    void IShown.Note(Span<byte> into)
    {
        into[0] = Companionship.All.NumberOf(c => c == (How ?? LedHow));
        BinaryPrimitives.WriteInt32LittleEndian(into[1..], Leader?.PlayerNumber ?? 0);
        BinaryPrimitives.WriteInt32LittleEndian(into[(1 + sizeof(int))..], LedPlayer);
    }

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        var how = Companionship.All.At(told[0]);
        int leader = BinaryPrimitives.ReadInt32LittleEndian(told[1..]);
        int leads = BinaryPrimitives.ReadInt32LittleEndian(told[(1 + sizeof(int))..]);
        // Both sides must agree on player and kind. Until the leader's Companion says so as well,
        // this avatar stays alone, whichever news comes first.
        if (how is null || Avatar.Of(World, leader) is not { } other || other.Object == Object
            || !IsStanding(other) || other.Object.Get<Companion>() is not { } leading || leading.LedPlayer != Object.Get<Avatar>()!.PlayerNumber || leading.LedHow != how)
        {
            // Also clears LedPlayer and LedHow, so the assignment after the branches must stay
            // behind this call.
            Leave();
        }
        else if (how != How || other != Leader)
        {
            Join(other, how);
        }

        (LedPlayer, LedHow) = (leads, leads == 0 ? null : how);
    }

    protected override void OnLateFrame(float seconds)
    {
        if (How is null)
        {
            return;
        }

        if (Leader is not { IsDestroyed: false })
        {
            Leave();
            return;
        }

        _joinedSeconds += seconds;
        var (at, turn) = How.Place(Leader.Object, Object);
        // Distance counts only for the own avatar. For others, their own game decides and Show
        // brings the result.
        if (!IsStanding(Leader) || (IsOwn && !IsNear(Leader)))
        {
            Object.Get<Invitations>()?.Stop();
            Leave();
            return;
        }

        // Grows with the share of ArrivalSeconds that has passed; after half of that time, Eased
        // gets 0.5.
        float part = Companionship.Eased(_joinedSeconds / How.ArrivalSeconds);

        // If one of the players kneels, bows or sinks, they come no closer. Otherwise a face would be near the other player's hips.
        _staysApart |= _joinedSeconds > How.Approach.From && !(IsUpright(Leader.Object, Object) && IsUpright(Object, Leader.Object));
        // Subtracting the turned negative Z axis shifts the place along the positive one. A pair
        // that stays apart keeps the plain place.
        at -= Vector3.Transform(-Vector3.UnitZ, turn) * (_staysApart ? 0f : How.ApproachMetresAt(_joinedSeconds, Leader.Object, Object));
        Transform.SetPositionAndRotation(Vector3.Lerp(_startPosition, at, part), Quaternion.Slerp(_startRotation, turn, part));
    }

    private bool IsNear(Avatar leader) => !leader.IsDestroyed && Vector3.Distance(Transform.Position, leader.Transform.Position) < Surroundings.LeapMetres;

    /// <summary>
    /// The dot product is the cosine of the angle between both up directions; 0.9 allows a lean of
    /// about 25 degrees.
    /// </summary>
    private bool IsStanding(Avatar leader) => Vector3.Dot(leader.Transform.Up, Body.m_Capsule?.Up ?? Vector3.UnitY) > LeastUprightCosine;

    /// <summary>
    /// Measures the head's height over the other's hips along the own up direction: 0.6 m passes,
    /// 0.1 m in a deep bow doesn't. If either has no skeleton, the answer is true.
    /// </summary>
    private static bool IsUpright(SceneObject who, SceneObject before) =>
        who.Get<Skeleton>() is not { } bones || before.Get<Skeleton>() is not { } others
        || (StandsBeside.IsAtStandingHeight(who, "Head") && Vector3.Dot(bones["Head"]!.Position - others["Hips"]!.Position, who.Transform.Up) > LeastHeadOverHipsMetres);

    private void TellOnlookers(string text)
    {
        // Only the companion's side speaks, and only for other players' avatars, so each pairing
        // gives one notice.
        if (text.Length > 0 && Leader is { IsDestroyed: false } leader && Object.Get<Avatar>() is { IsOwn: false } me)
        {
            Onlookers.Tell(leader, $"{text} \"{me.Name}\"");
        }
    }

    /// <summary>
    /// Holds at most one animator flag: the former is released before the next is set, and an empty
    /// name only releases.
    /// </summary>
    private void Hold(string parameter)
    {
        if (_heldFlag.Length > 0)
        {
            Body.setAnimationBool(_heldFlag, false);
        }

        if (parameter.Length > 0)
        {
            Body.setAnimationBool(parameter, true);
        }

        _heldFlag = parameter;
    }

    /// <summary>Other players' avatars are animated by their own games.</summary>
    private void Move(Companionship how, string movement, Avatar other)
    {
        if (movement.Length > 0 && Object.Get<Animator>() is { IsLed: false } animator)
        {
            (_movement, _layer) = (movement, how.CanWalk ? PersonController.ArmsLayer : PersonController.Body);
            _moves = StartRoutine(Together(animator));
        }

        IEnumerable<Wait> Together(Animator animator)
        {
            // Waits for the glide to end, so that the movement starts with both in place.
            yield return Wait.Seconds(how.ArrivalSeconds + ArrivalPauseSeconds);

            if (!how.CanWalk)
            {
                // The avatar's last steps are still fading out, and the walking animation would end the movement.
                Object.Get<PaceMeter>()?.Enabled = false;
                // Only the companion's own game turns its camera to show both.
                if (IsOwn)
                {
                    World.First<FollowCamera>()?.ShowBoth(other.Transform);
                }
            }

            animator.Play(_movement, _layer);
        }
    }

    private Vector3 OpenWay(Vector3 wanted, float room)
    {
        wanted = wanted with { Y = 0f };
        // If the two stand within 0.1 m of each other, the direction means little, so the avatar's
        // forward direction is used.
        wanted = wanted.LengthSquared() > 0.01f ? Vector3.Normalize(wanted) : Transform.Forward;
        foreach (float degrees in OpenWayDegrees)
        {
            // Tests 20 degrees to either side as well, so a narrow gap doesn't count: for 30
            // degrees it checks 30, 10 and 50.
            if (IsOpen(degrees) && IsOpen(degrees - ShoulderRoomDegrees) && IsOpen(degrees + ShoulderRoomDegrees))
            {
                return Turned(degrees);
            }
        }

        // With no open direction, the pair takes the wanted one in spite of the obstacle.
        return wanted;

        Vector3 Turned(float degrees) => Vector3.Transform(wanted, Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180f));

        bool IsOpen(float degrees) => Surroundings.FreeMetres(Object, Turned(degrees), room) >= room;
    }
}
