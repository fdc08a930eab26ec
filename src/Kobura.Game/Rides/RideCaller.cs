/*
 * Lets the player call rides and carts from the action menu and send them home. A row leads
 * through Choose to Call, which checks the refusals, looks for a spot, removes the earlier ride of
 * the same sort and creates the new one. The dictionary _called holds the current ones, keyed by
 * whether they are pushed. Inside a room, the room makes and removes them; otherwise they live in
 * this world alone. When this part is destroyed, both go home.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>The player can have one called ride and one called cart at a time.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class RideCaller : AvatarPart
{
    /// <summary>
    /// The ground ray starts 1.9 metres above the player's position and is 1.9 + 1.2 long, so the
    /// ride may stand up to 1.2 metres lower than the player.
    /// </summary>
    private const float SpotDistanceMetres = 2.6f, CastStartMetres = 0.7f, MostDropMetres = 1.2f;

    private static readonly Vector3 LargestRideSize = new(3.6f, 1.1f, 1.7f);

    /// <summary>
    /// Leaves out the layer that rides are on, so casts don't notice other rides. FindSpot measures
    /// the distance to them separately.
    /// </summary>
    private static readonly int ObstacleLayers = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private const float MetresToOtherRides = 3.6f, LeastMetresToOtherRides = 1.6f;

    private const float MostFreeWayMetres = 8f;

    private const float SightDegrees = 30f;

    /// <summary>
    /// A ride can be destroyed elsewhere while its entry stays here, so readers have to check
    /// IsDestroyed.
    /// </summary>
    private readonly Dictionary<bool, SceneObject> _called = [];

    public IReadOnlyList<ActionRow> Rows() =>
    [
        .. RideKind.All.Select(kind => kind.Coats.Count() == 1
            ? new ActionRow(kind.Title, () => Choose(kind, kind.Coats.First()), kind.Icon)
            : ActionRow.To(
                kind.Title,
                () => [.. kind.Coats.Select(coat => new ActionRow(coat.Title, () => Choose(kind, coat), kind.Refusal(coat).Length > 0 ? "lock" : kind.Icon))],
                kind.Icon)),
        .. _called.Values.Any(static r => !r.IsDestroyed) ? (ActionRow[])[new("Send it home", SendHome, "home")] : [],
    ];

    public SceneObject? Called(bool isPushed) => _called.GetValueOrDefault(isPushed) is { IsDestroyed: false } it ? it : null;

    /// <summary>
    /// The order matters: a refusal changes nothing, and the earlier ride goes home once a spot for
    /// the new one is certain. If there is no room, the earlier ride stays, but the player has
    /// already got off.
    /// </summary>
    public SceneObject? Call(RideKind kind, RideCoat coat)
    {
        if (World.Get<HouseRules>().WhyNot(Customs.Rides) is { } refusal)
        {
            Tell(refusal);
            return null;
        }

        if (kind.Refusal(coat) is { Length: > 0 } why)
        {
            Tell(why);
            return null;
        }

        Object.Get<Rider>()?.GetOff();
        if (FindSpot() is not { } spot)
        {
            Tell("There is no room for it here");
            return null;
        }

        GoHome(kind.IsPushed);
        var turn = Angles.Look(FreestWay(spot));
        // Outside a room, or if the room makes nothing, the ride is spawned locally.
        var it = World.First<RoomWorld>()?.Make(coat.Template, spot, turn)?.Object ?? World.Spawn(coat.Template, spot, turn);
        _called[kind.IsPushed] = it;
        AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", spot);
        LookAt(spot);
        if (it.Get<Dragon>() is not null)
        {
            FirstSight.Show("First dragon", it);
        }

        return it;
    }

    protected override void OnDestroy()
    {
        GoHome(false);
        GoHome(true);
    }

    private void Choose(RideKind kind, RideCoat coat)
    {
        // After a refusal the list stays open, so the player can choose something else.
        if (Call(kind, coat) is not null)
        {
            ActionMenu.Instance.CloseList();
            Tell($"{TranslationManager.Instance.Translate(kind.Title)} is here");
        }
    }

    private void LookAt(Vector3 spot)
    {
        if (World.First<FollowCamera>() is { } eye)
        {
            float yaw = Angles.FromRotation(Angles.Look((spot - Transform.Position) with { Y = 0f })).Y;
            // Small differences leave the camera alone, because the spot is already within 30
            // degrees of its direction.
            if (MathF.Abs(Angles.Difference(eye.Transform.WorldAngles.Y, yaw)) > SightDegrees)
            {
                eye.SwingTo(yaw);
            }
        }
    }

    private void SendHome()
    {
        ActionMenu.Instance.CloseList();
        GoHome(false);
        GoHome(true);
    }

    private void GoHome(bool isPushed)
    {
        // The entry is removed first, so a second call finds nothing to do. A ride with a view is
        // left to the room; a local cart lets go of its things before it is destroyed.
        if (_called.Remove(isPushed, out var old) && !old.IsDestroyed)
        {
            if (old.Get<NetView>() is { } view)
            {
                World.First<RoomWorld>()?.Remove(view);
            }
            else
            {
                old.Get<ShoppingCartItself>()?.LeaveThings();
                old.Destroy();
            }
        }
    }

    /// <summary>If several directions are equally free, takes a sideways one, so that the ride's head and tail stay away from the player.</summary>
    private Vector3 FreestWay(Vector3 spot)
    {
        var ahead = Vector3.Normalize((spot - Transform.Position) with { Y = 0f });
        var right = Vector3.Cross(Vector3.UnitY, ahead);
        // MaxBy takes the first of equal values, so the order of this list settles ties. Free
        // directions tie because the distance ends at 8 metres.
        return ((ReadOnlySpan<Vector3>)[right, -right, ahead, -ahead]).ToArray().MaxBy(way =>
            World.Get<PhysicsWorld>().SphereCast(spot + (Vector3.UnitY * 1.1f), 0.7f, way, out var hit, MostFreeWayMetres, ObstacleLayers) ? hit.Distance : MostFreeWayMetres);
    }

    /// <summary>
    /// The second attempt accepts tighter places: 1.6 instead of 3.6 metres to other rides, and no
    /// check that the largest ride fits.
    /// </summary>
    private Vector3? FindSpot() => FindSpot(isWide: true) ?? FindSpot(isWide: false);

    private Vector3? FindSpot(bool isWide)
    {
        var physics = World.Get<PhysicsWorld>();
        var middle = Transform.Position + (Vector3.UnitY * 0.9f);
        // Tries the place in front of the player first and then turns further to both sides, with
        // the place behind as the last choice. The ground there may slope by about 37 degrees at
        // most, where the normal's Y is 0.8.
        foreach (float degrees in (ReadOnlySpan<float>)[0f, 35f, -35f, 70f, -70f, 110f, -110f, 180f])
        {
            var way = Vector3.Transform(Transform.Forward, Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180f));

            // A cast ignores obstacles at its start. So it starts on the opposite side of the player.
            if (!physics.SphereCast(middle - (way * CastStartMetres), 0.55f, way, out _, SpotDistanceMetres + CastStartMetres + 0.8f, ObstacleLayers)
                && physics.Raycast(middle + (way * SpotDistanceMetres) + Vector3.UnitY, -Vector3.UnitY, out var ground, 1.9f + MostDropMetres, ObstacleLayers) && ground.Normal.Y > 0.8f
                && World.Live<Carrier>().All(c => _called.ContainsValue(c.Object)
                    || Vector3.Distance(c.Transform.Position, ground.Point) > (isWide ? MetresToOtherRides : LeastMetresToOtherRides))
                && (!isWide || physics.OverlapBox(ground.Point + (Vector3.UnitY * 1.1f), LargestRideSize, Transform.Rotation, [], ObstacleLayers) == 0))
            {
                return ground.Point;
            }
        }

        return null;
    }
}
