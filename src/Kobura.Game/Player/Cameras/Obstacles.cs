using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Player;

/// <summary>The walls and things around the avatar. Slim things don't stop the camera: they are cut away or hidden.</summary>
internal sealed class Obstacles(FollowCamera view, Camera camera)
{
    internal const float SearchRadius = 0.14f;

    private const float MostSlimWidthMetres = 1.25f, MostPostWidthMetres = 0.3f, LeastFreeSideMetres = 1.4f;

    internal const float MostCutMetres = 1.8f, UncutHeadMetres = 0.5f;

    private const float MostPastPostMetres = 1.35f;

    private const float SlimSearchMetres = 1.4f, CloseThingMetres = 1.2f, MostCutAsideMetres = 0.75f, PillarFootMetres = 0.1f;

    // At this distance, a thing that is one metre wide fills the view.
    private const float FillingMetresPerWidth = 3.2f;

    private const float HiddenThingSeconds = 0.4f, RollingThingOpacity = 0.5f;

    private static readonly int Solid = WallView.Solid;

    private readonly List<Collider> _beforeCamera = [];
    private SceneObject? _hiddenThing;
    private float _hiddenSecondsLeft;

    private PhysicsWorld Physics => view.World.Get<PhysicsWorld>();

    public float MetresToWall(Vector3 from, Vector3 way, float most, float radius = SearchRadius) =>
        Physics.SphereCast(from, radius, way, out var hit, most, Solid) ? hit.Distance : most;

    /// <summary>Metres of the line from a head to the camera that lie behind the first obstacle.</summary>
    public float MetresBehindObstacle(Vector3 head, Vector3 eye, out CastHit hit)
    {
        float length = Vector3.Distance(head, eye);
        return Physics.SphereCast(head, SearchRadius, eye - head, out hit, length, Solid) ? length - hit.Distance + SearchRadius : 0f;
    }

    public bool IsBehindWall(Vector3 head, Vector3 eye) =>
        MetresBehindObstacle(head, eye, out var hit) > 0f && !StandsAlone(hit.Collider, head, Vector3.Normalize(eye - head));

    /// <summary>Metres that the camera may go. Posts don't stop it. Other slim things only do if they can't be cut away.</summary>
    public float FreeMetres(Vector3 from, Vector3 way, float most)
    {
        float gone = 0f;
        for (int things = 0; things < 3 && Physics.SphereCast(from + (way * gone), SearchRadius, way, out var hit, most - gone, Solid); things++)
        {
            gone += hit.Distance;
            if (!StandsAlone(hit.Collider, from + (way * gone), way) || (WidthOf(hit.Collider) > MostPostWidthMetres && most - gone > MostCutMetres))
            {
                return gone;
            }

            var size = hit.Collider.Bounds.Size;
            gone = MathF.Min(most, gone + SearchRadius + size.X + size.Z);
        }

        return most;
    }

    /// <summary>Metres that the camera can be away from the head and still see it.</summary>
    /// <param name="staysNearPosts">Whether the camera stays so near behind a lamp post that the post can be cut away.</param>
    public float MetresInSight(Vector3 head, Vector3 way, bool staysNearPosts)
    {
        float far = way.Length();
        if (!Physics.SphereCast(head, SearchRadius, way, out var hit, far, Solid))
        {
            return far;
        }

        if (!StandsAlone(hit.Collider, head, Vector3.Normalize(way)))
        {
            return hit.Distance;
        }

        return staysNearPosts && hit.Distance > UncutHeadMetres ? MathF.Min(far, hit.Distance + MostPastPostMetres) : far;
    }

    /// <summary>Hides a tree in front of the camera, or another slim thing that can't be cut away.</summary>
    /// <returns>Metres in front of the camera to cut away, together with the slim things there; 0 for none.</returns>
    public float ClearSlimThings(Vector3 eye, Quaternion turn, float most)
    {
        var (right, ahead) = (Vector3.Transform(Vector3.UnitX, turn), Vector3.Transform(Vector3.UnitZ, turn));
        _beforeCamera.Clear();
        if (most <= 0f || Physics.OverlapBox(eye + (ahead * most / 2f), new Vector3(SlimSearchMetres * 2f, 1.6f, most), turn, _beforeCamera, Solid) == 0)
        {
            return 0f;
        }

        float far = 0f;
        SceneObject? toHide = null;
        foreach (var thing in _beforeCamera)
        {
            var way = thing.Bounds.Center - eye;
            way -= view.Up * Vector3.Dot(way, view.Up);
            float beside = MathF.Abs(Vector3.Dot(way, right)) - (thing.Bounds.Size.X / 2f);
            float fillingMetres = WidthOf(thing) * FillingMetresPerWidth;
            bool isInTheWay = beside < 0.2f || Vector3.Dot(way, ahead) < MathF.Max(CloseThingMetres, fillingMetres);
            if (!isInTheWay || !StandsAlone(thing, eye, ahead))
            {
                continue;
            }

            // Players must still see the rolling things that they play with. A tree that is cut open would show the inside of its crown.
            bool isNeverCut = thing.Body is { IsKinematic: false } || IsTree(thing.Object);
            if (isNeverCut || (fillingMetres > CloseThingMetres && HasOwnModel(thing)))
            {
                toHide = thing.Object;
            }

            if (!isNeverCut && beside <= MostCutAsideMetres)
            {
                var half = (thing.Bounds.Size / 2f) + new Vector3(PillarFootMetres);
                far = MathF.Max(far, Vector3.Dot(thing.Bounds.Center - eye, ahead) + Vector3.Dot(half, Vector3.Abs(ahead)));
            }
        }

        bool canCut = far > 0f && far < most && HasOnlySlimThings(eye, turn, far);
        if (toHide is not null && (!canCut || IsTree(toHide)))
        {
            Hide(toHide);
        }

        return canCut ? far : 0f;
    }

    public void Pass(float seconds)
    {
        _hiddenSecondsLeft -= seconds;
        if (_hiddenSecondsLeft < 0f)
        {
            ShowHiddenThing();
        }
    }

    public void ShowHiddenThing()
    {
        if (_hiddenThing is not null)
        {
            Fading.Ask(_hiddenThing, view, 1f);
        }

        _hiddenThing = null;
    }

    private void Hide(SceneObject thing)
    {
        if (thing != _hiddenThing)
        {
            ShowHiddenThing();
            _hiddenThing = thing;
            Fading.Ask(thing, view, thing.Get<RigidBody>() is null ? 0f : RollingThingOpacity);
        }

        _hiddenSecondsLeft = HiddenThingSeconds;
    }

    private bool HasOnlySlimThings(Vector3 eye, Quaternion turn, float far)
    {
        float up = far * 1.15f * MathF.Tan(camera.FieldOfView * MathF.PI / 360f);
        for (int i = 0; i < 9; i++)
        {
            var corner = eye + Vector3.Transform(new Vector3(((i % 3) - 1) * up * FollowCamera.WidestAspectRatio, ((i / 3) - 1) * up, far), turn);
            if (Physics.Raycast(eye, corner - eye, out var hit, Vector3.Distance(eye, corner), Solid)
                && !StandsAlone(hit.Collider, eye, Vector3.Transform(Vector3.UnitZ, turn)))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Whether a thing is slim and leaves room on both sides, unlike a piece of wall beside a door.</summary>
    private bool StandsAlone(Collider thing, Vector3 at, Vector3 way)
    {
        if (!IsSlim(thing))
        {
            return false;
        }

        // The test starts in front of the thing's middle, since the camera's way may only graze the thing.
        var middle = thing.Bounds.Center;
        var before = middle + (view.Up * Vector3.Dot(at - middle, view.Up)) - (way * (WidthOf(thing) + 0.1f));
        var side = Vector3.Normalize(Vector3.Cross(view.Up, way)) * LeastFreeSideMetres;
        return IsClear(side) && IsClear(-side);

        bool IsClear(Vector3 aside) => Physics.CanSee(before, before + aside, Solid) && Physics.CanSee(before + aside, before + aside + (way * 1.2f), Solid);
    }

    public static bool IsSlim(Collider thing) => WidthOf(thing) < MostSlimWidthMetres;

    private static float WidthOf(Collider thing) => MathF.Max(thing.Bounds.Size.X, thing.Bounds.Size.Z);

    private static bool IsTree(SceneObject thing) => thing.Get<Canopy>() is not null;

    private static bool HasOwnModel(Collider thing) => thing.Object.Get<MeshRenderer>() is not null && thing.Object.Components.Count(static c => c is Collider) == 1;
}
