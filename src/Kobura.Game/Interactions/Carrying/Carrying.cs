/*
 * Lets one player carry another on the back or in the arms, once they have an accord from the
 * Carry invitation. Its callbacks call Begin and End on the own avatar, which set or clear _accord
 * and make Companion lead, join or leave. IsMine separates the roles: true for the carrier, false
 * for the carried player. Throw sends a deed to the room, BeThrown handles the throw for the
 * carried player, and OnFrame lets go during a fast fall.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

[PartOf(Home.OwnAvatar)]
public sealed class Carrying : AvatarPart, IInHands
{
    private const string OnBack = "BACK", InArms = "ARMS";

    private const float MostFallMetresPerSecond = 7f;

    /// <summary>
    /// Given to At as the meeting height for Piggyback; Cradled passes 0 and so meets at the hips.
    /// </summary>
    private const float HipsToShouldersMetres = 0.36f;

    private static readonly (string, string)[]
        RiderKeys = [("MenuCANCEL", "Get off")],
        CarrierKeys = [("MenuCANCEL", "Set down"), ("Strike", "Throw")];

    private static readonly (string, string) CarryingTexts = ("carries", "no longer carries");

    [Listed]
    internal static readonly Companionship Piggyback = new("carried on the back", static (leader, other) => At(leader, other, new(-0.05f, 0.26f, -0.203f), 0f, HipsToShouldersMetres))
    {
        CanWalk = true,
        AnimatorFlags = ("action/CarryA", "action/CarryB"),
        Touches = (Touch.Both("SideLeg", new(0.055f, -0.03f, 0.055f), new(-0.6f, 0f, -0.8f), new(1f, -0.6f, -0.6f)),
            Touch.Both("Spine3", new(0.07f, 0.07f, 0.07f), -Vector3.UnitY, new(1f, -0.4f, 0f))),
        OnlookerTexts = CarryingTexts,
    };

    [Listed]
    internal static readonly Companionship Cradled = new("carried in arms", static (leader, other) => At(leader, other, new(-0.06f, 0.11f, 0.3f), 90f, 0f))
    {
        CanWalk = true,
        AnimatorFlags = ("action/CradleA", "action/CradleB"),
        Touches =
        (
            [
                new("Right", "LeftUpLeg", new(-0.01f, -0.2f, -0.08f), Vector3.UnitZ, new(0.6f, -1f, 0f)),
                new("Left", "Spine2", new(-0.1f, 0.02f, -0.06f), Vector3.UnitX, new(0.6f, -1f, 0f)),
            ],
            [new("Right", "Spine3", new(-0.05f, 0.09f, -0.08f), Vector3.UnitZ, new(1f, 0.4f, 0f))]),
        OnlookerTexts = CarryingTexts,
    };

    [Listed(Order = 0)]
    private static readonly Invitation Carry = new("CARRY", "Carry", "friend")
    {
        Question = static (name, way) => way == OnBack ? $"{name} would like to carry you on the back" : $"{name} would like to carry you",
        Options = static () => [new(OnBack, "On your back", "people", []), new(InArms, "In your arms", "people", [])],
        IsWelcome = static who => who.Get<Carrying>() is { IsAllowed: true },
        PermissionText = "Others do that only with your leave. You can change it in the list of tools, under \"You and others\"",
        Allow = static who => who.Get<Carrying>()!.Allow(),
        SharedEngagement = new("carries a friend", Bars.Posture | Bars.Hands, Bars.Posture | Bars.Hands | Bars.Travelling) { EndButton = "CANCEL" },
        Begins = static it => it.Me.Object.Get<Carrying>()?.Begin(it),
        Ends = static it => it.Me.Object.Get<Carrying>()?.End(),
    };

    /// <summary>
    /// Null when nobody is carrying or being carried; set for both roles, so check IsMine before
    /// treating the other player as the load.
    /// </summary>
    private Accord? _accord;

    public bool IsAllowed
    {
        get => SaveGame.Instance.newJSON.jsonConfig.carrying.mayBeCarried;
        private set
        {
            SaveGame.Instance.newJSON.jsonConfig.carrying.mayBeCarried = value;
            SaveGame.Instance.autoSaveReturn();
        }
    }

    /// <summary>
    /// Null for the carried player too, which is why the key hints and Use can tell the roles apart
    /// by it.
    /// </summary>
    public Avatar? Carried => _accord is { IsMine: true } with ? with.Other : null;

    int IInHands.Rank => _accord is null ? 0 : 30;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => Carried is null ? RiderKeys : CarrierKeys;

    void IInHands.Use()
    {
        if (Carried is not null)
        {
            Throw();
        }
    }

    void IInHands.PutDown() => Object.Get<Invitations>()!.Stop();

    [MenuAction("UTIL_LVL9", "V1")]
    private void Allow()
    {
        IsAllowed = !IsAllowed;
        Tell(IsAllowed ? "Others may ask to carry you" : "Nobody may carry you");
    }

    [MenuAction("UTIL_LVL2_FIGHT", "V3")]
    public void Throw()
    {
        if (Carried is not { } friend)
        {
            Tell("Carry somebody who allows it, then throw them");
        }
        else if (Surroundings.FreeMetres(Object, Transform.Forward, ThrowFriend.LeastFreeMetresAhead) < ThrowFriend.LeastFreeMetresAhead)
        {
            Tell("There is no room ahead");
        }
        else
        {
            World.Do(new ThrowFriend(friend.PlayerNumber));
        }
    }

    internal void BeThrown(Avatar by, Vector3 push)
    {
        // Only the present carrier can throw, and only while this player is the carried one; a
        // late or foreign throw is ignored.
        if (_accord is not { IsMine: false } with || with.Other != by)
        {
            return;
        }

        // Returns before the accord ends, so a protected player simply stays carried.
        if (Object.Get<Protection>()?.KeepsOff(Immune.Throw) == true)
        {
            Tell("Protected!");
            return;
        }

        var start = by.Transform.Position + (by.Transform.Forward * 0.5f) + (by.Transform.Up * 0.5f);
        // Ending the accord can run StandUp, which sets the position, so it has to come before the
        // move to the start of the throw.
        Object.Get<Invitations>()!.EndAsThrown(with);

        // With something solid in between, the player is let go but neither moved to the start nor
        // pushed, which could put them beyond a wall.
        if (!World.Get<PhysicsWorld>().CanSee(Transform.Position + (by.Transform.Up * 0.5f), start, Surroundings.Solid))
        {
            return;
        }

        Transform.Position = start;
        Body.m_Capsule!.ExtraVelocity = push;
        Body.setAnimationStateRAW("action/ThrowB", true);
        AudioManagerArchive.Instance.playOuchRandom(Transform.Position);
    }

    protected override void OnFrame(float seconds)
    {
        // Measures speed along the body's own up direction: -8 metres per second ends the
        // carrying, -6 doesn't.
        if (Carried is not null && Body.m_Capsule is { } body && Vector3.Dot(body.Velocity, body.Up) < -MostFallMetresPerSecond)
        {
            Object.Get<Invitations>()!.Stop();
        }
    }

    private void Begin(Accord it)
    {
        _accord = it;
        // Every option other than "BACK" gives the cradled pose.
        var (own, how) = (Object.Get<Companion>()!, it.Option == OnBack ? Piggyback : Cradled);
        if (it.IsMine)
        {
            own.Lead(it.Other, how);
        }
        else
        {
            own.Join(it.Other, how);
        }
    }

    private void End()
    {
        if (_accord is not { } was)
        {
            return;
        }

        // Cleared before leaving, so Carried and the rank are already empty if Leave leads back
        // into this class.
        _accord = null;
        // Only the carried player needs a new place to stand; the carrier stays where they are.
        Object.Get<Companion>()!.Leave(was.IsMine ? null : () => StandUp(was.Other));
    }

    private void StandUp(Avatar carrier)
    {
        var place = Surroundings.OnGround(Object, Transform.Position);
        // If the carrier is gone or too far away, the player stands on the ground below their own
        // position instead.
        if (!carrier.IsDestroyed && Vector3.Distance(carrier.Transform.Position, Transform.Position) < Surroundings.LeapMetres)
        {
            place = carrier.Transform.Position;
            // Tries behind the carrier first, then the two sides, then the front, and takes the
            // first direction with 0.55 metres free. If none has, the carrier's own position
            // remains.
            foreach (float degrees in (ReadOnlySpan<float>)[180f, 90f, -90f, 0f])
            {
                var way = Vector3.Transform(carrier.Transform.Forward, Quaternion.CreateFromAxisAngle(carrier.Transform.Up, degrees * MathF.PI / 180f));
                if (Surroundings.FreeMetres(carrier.Object, way, 0.55f) >= 0.55f)
                {
                    place = Surroundings.OnGround(carrier.Object, carrier.Transform.Position + (way * 0.55f));
                    break;
                }
            }
        }

        // The height is dropped from the direction, so the player stands upright after a tilted
        // pose.
        Transform.SetPositionAndRotation(place, Angles.Look(Transform.Forward with { Y = 0f }));
    }

    /// <summary>
    /// The carried player's place. Both bodies meet at the height <paramref name="middle"/> above their hips, whatever their sizes.
    /// </summary>
    private static (Vector3 At, Quaternion Turn) At(SceneObject leader, SceneObject other, Vector3 from, float yaw, float middle)
    {
        // Height of the hips in metres, for a person of the usual size.
        const float Hips = 0.57f;
        var (body, size, otherSize) = (leader.Transform, leader.Transform.WorldScale.Y, other.Transform.WorldScale.Y);
        // Without a skeleton or a hips bone, a point 0.7 above the leader's origin, in local
        // measure, stands in.
        var hips = leader.Get<Skeleton>()?["Hips"]?.Position ?? body.Point(new Vector3(0f, 0.7f, 0f));
        // Height scales the leader's part by the leader's size and the rest by the other's.
        // Piggyback at size 1 for both gives 0.36 + (0.26 - 0.57 - 0.36) = -0.31, below the
        // leader's hips; a leader of size 1.2 gives 0.432 - 0.67 = -0.238. The forward distance
        // uses the mean of both sizes.
        var way = new Vector3(from.X * size, (middle * size) + ((from.Y - Hips - middle) * otherSize), from.Z * (size + otherSize) / 2f);
        return (hips + Vector3.Transform(way, body.Rotation), body.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw * MathF.PI / 180f));
    }
}
