/*
 * Finds planes, the cuts, behind which walls aren't drawn, so that a camera in or behind a wall
 * still sees the avatar. Sees tests an eye point: it cuts what hides the head, checks the rim of
 * the view for gaps and then moves the cuts past furniture. LookThrough applies the result to the
 * camera, and uses the cuts of the last success if Sees fails. The room and the head lie on the
 * positive side of each cut. The lists are shared working state, so each call of Sees replaces the
 * cuts of the call before.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Lets a camera stand in or behind a wall of a small room. What lies between camera and room isn't drawn, as in a doll's house.</summary>
internal sealed class WallView(Camera camera)
{
    private const float UsualAspectRatio = 16f / 9f, CheckedViewShare = 0.92f;

    // The cut lies so far before the wall that things hanging there disappear too.
    private const float WallCutMetres = 0.22f;

    /// <summary>
    /// Near a wall, the full 0.22 metres could reach the head, so the cut takes at most this share
    /// of the way.
    /// </summary>
    private const float MostCutShareOfWayToHead = 0.6f;

    internal const float MostFurnitureHeightMetres = 2.2f;

    private const float NearLensMetres = 1f;

    private const float MostCutFurnitureHeightMetres = 0.9f;

    // Points at which the view is checked.
    private const int Columns = 7, Rows = 3;

    /// <summary>
    /// One opened point of the 21 is tolerated; the second makes the view unsuitable.
    /// </summary>
    private const int TooManyCutPoints = 2;

    private const float MostFurnitureDepthMetres = 0.7f, FurnitureSearchMetres = 6f, FurnitureMarginMetres = 0.2f;

    private const float CarpetHeightMetres = 0.03f;

    private const float CameraGapMetres = 0.14f, SightRadiusMetres = 0.06f;

    /// <summary>
    /// TryCut and WithFurniture both keep this distance, so that a cut doesn't open the avatar's
    /// head.
    /// </summary>
    private const float LeastHeadToCutMetres = 0.06f;

    internal const float MostHiddenViewShare = 0.2f;

    private static readonly Vector2[] RimPoints = [new(-1f, 0f), new(1f, 0f), new(-1f, -1f), new(1f, -1f), new(-1f, 1f), new(1f, 1f), new(0f, -1f), new(0f, 1f)];

    internal static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.TARGETS);

    /// <summary>
    /// The cuts at walls and doors, without the shift for furniture. IsCut, LeavesRoom and
    /// IsHeadHidden read this list, so it must be filled before they are called.
    /// </summary>
    private readonly List<Plane> _cuts = [];

    /// <summary>
    /// Changes only when Sees succeeds, and serves LookThrough as a fallback while the camera
    /// passes unsuitable points.
    /// </summary>
    private readonly List<Plane> _lastRoomCuts = [];

    private readonly List<Plane> _cutsWithFurniture = [];

    private readonly List<Collider> _furniture = [];

    private PhysicsWorld Physics => camera.World.Get<PhysicsWorld>();

    /// <summary>Whether a camera at <paramref name="eye"/> can see the head through the walls, but nothing outside the room.</summary>
    /// <param name="view">Degrees; 0 for the camera's own field of view.</param>
    public bool Sees(Vector3 feet, Vector3 head, Vector3 eye, Quaternion turn, float view = 0f)
    {
        _cuts.Clear();
        var up = Vector3.Normalize(head - feet);
        foreach (Door door in camera.World.Live<Door>())
        {
            bool isBetween = door.IsBetween(head, eye, out _) || door.BlocksView(head, eye, out _);
            // A closed door that can't be cut makes the eye point unsuitable. An open one may
            // stay, as the head can be seen through it.
            if (isBetween && !TryCut(head, eye, WithThingsOnWall(door.LeafSurfaceFacing(head), head)) && !door.IsOpen)
            {
                return false;
            }
        }

        // Each round cuts the first thing between head and eye that isn't cut yet. The loop ends
        // at the latest when TryCut refuses because Camera.MostCuts is reached.
        while (IsHeadHidden(head, eye, out var hit))
        {
            if (!TryCut(head, eye, hit))
            {
                return false;
            }
        }

        for (int i = 0; i < RimPoints.Length; i++)
        {
            var way = DirectionToRim(i, turn, view);
            float entry = Camera.Entry(_cuts, eye, way);
            // An entry that isn't finite means that this line of sight never gets into the room.
            if (!float.IsFinite(entry) || LeavesRoom(eye, way))
            {
                return false;
            }

            // Furniture may hide this point from the head, but walls and floors may not.
            var at = eye + (way * (entry + (entry > 0f ? WallCutMetres : 0f)));
            float high = Vector3.Dot(at - feet, up);
            // The point is raised or lowered to the height of the head, so that the search for
            // walls runs level and doesn't meet the floor.
            var beside = at + (up * (Vector3.Distance(head, feet) - high));
            if (MeetsWall(head, beside, out var wall) && !IsCut(wall.Point))
            {
                // In a corner of the room, another wall is in the way. After its cut, all points are checked again.
                if (!TryCut(head, eye, wall))
                {
                    return false;
                }

                // The loop's own step makes this 0. The restart can't go on forever, since each
                // one has used up one of the limited cuts.
                i = -1;
            }
            else if (entry > 0f && (high < -1f || (high > 1.8f && Physics.Raycast(beside, at - beside, Vector3.Distance(beside, at), Solid))))
            {
                // The point lies more than 1 metre below the feet, or is high up with a ceiling
                // between it and the height of the head.
                return false;
            }
        }

        AddFurnitureToCuts(feet, head, eye, turn, view);
        // Without cuts, things close to the lens matter instead: 4 hidden points of 21 are 19 %
        // and pass, while 5 are 24 % and don't.
        if (CutsFurniture(_cutsWithFurniture, eye, turn, view) || (_cutsWithFurniture.Count == 0 && HiddenShareAt(eye, turn, view) > MostHiddenViewShare))
        {
            return false;
        }

        _lastRoomCuts.Clear();
        _lastRoomCuts.AddRange(_cuts);
        return true;
    }

    public float HiddenShareAt(Vector3 eye, Quaternion turn, float view = 0f)
    {
        int hidden = 0;
        for (int i = 0; i < Columns * Rows; i++)
        {
            // Only things within 1 metre of the eye count, as they would fill much of the picture.
            hidden += Physics.Raycast(eye, DirectionToPoint(i, turn, view), NearLensMetres, Solid) ? 1 : 0;
        }

        return (float)hidden / (Columns * Rows);
    }

    public bool HasCutFurniture(Vector3 eye, Quaternion turn) => CutsFurniture(camera.Cuts, eye, turn, 0f);

    /// <summary>
    /// Checks the cuts that the camera uses now: the head must be in front of all of them, and the
    /// eye behind at least one.
    /// </summary>
    public bool AreCutsBetween(Vector3 head, Vector3 eye) =>
        camera.Cuts.TrueForAll(c => Plane.DotCoordinate(c, head) >= LeastHeadToCutMetres) && camera.Cuts.Exists(c => Plane.DotCoordinate(c, eye) < 0f);

    /// <summary>Shows the room from <paramref name="eye"/>, a point in or behind one of its walls.</summary>
    /// <returns>The place of the camera's object, which stays in the room.</returns>
    public Vector3 LookThrough(Vector3 feet, Vector3 head, Vector3 eye, Quaternion turn)
    {
        float far = Vector3.Distance(head, eye);
        // The camera's object stops where a sphere first touches something. If that is 1.8 of 3
        // metres from the head, the object stays there and EyeOffset bridges the other 1.2.
        var place = Physics.SphereCast(head, CameraGapMetres, eye - head, out var hit, far, Solid) ? head + ((eye - head) * (hit.Distance / far)) : eye;

        // While the camera moves, the view may show a little more than the room, but it always shows the avatar.
        bool showsRoomAlone = Sees(feet, head, eye, turn);
        _cuts.Clear();
        // The avatar may have walked through an old cut since the last success, and such a cut
        // would now hide the head.
        _cuts.AddRange(_lastRoomCuts.Where(c => Plane.DotCoordinate(c, head) > 0f));
        AddFurnitureToCuts(feet, head, eye, turn, 0f);
        camera.Cuts.Clear();
        camera.Cuts.AddRange(_cutsWithFurniture);
        camera.EyeOffset = eye - place;
        KeepGround(feet, head);
        if (!showsRoomAlone && IsHeadHidden(head, eye, out hit))
        {
            // As a last resort, one more cut across the view removes everything up to just past
            // the obstacle nearest to the head.
            var ahead = Vector3.Transform(Vector3.UnitZ, turn);
            LookPast(feet, head, hit.Point + (ahead * CameraGapMetres), ahead);
        }

        return place;
    }

    /// <param name="end">The point up to which everything is cut away.</param>
    public void LookPast(Vector3 feet, Vector3 head, Vector3 end, Vector3 ahead)
    {
        camera.Cuts.Insert(0, new Plane(ahead, -Vector3.Dot(ahead, end)));
        KeepGround(feet, head);
    }

    public void EndCuts()
    {
        camera.Cuts.Clear();
        camera.EyeOffset = Vector3.Zero;
    }

    private bool IsHeadHidden(Vector3 head, Vector3 eye, out CastHit hit)
    {
        var to = Vector3.Normalize(head - eye);
        // What lies between the eye and its entry into the room isn't drawn, so only the rest of
        // the way can hide the head.
        float left = Vector3.Distance(head, eye) - Camera.Entry(_cuts, eye, to);
        hit = default;
        return left > 0f && Physics.SphereCast(head, SightRadiusMetres, -to, out hit, left, Solid) && !IsCut(hit.Point);
    }

    /// <summary>Without the floor, the camera would look into empty space.</summary>
    private void KeepGround(Vector3 feet, Vector3 head)
    {
        var up = Vector3.Normalize(head - feet);
        // The plane lies 3 centimetres above the feet, so a thin carpet is still below it.
        camera.UncutGround = new Plane(up, -Vector3.Dot(up, feet) - CarpetHeightMetres);
    }

    private Vector3 DirectionToRim(int i, Quaternion turn, float view) => DirectionTo(RimPoints[i] * CheckedViewShare, turn, view);

    /// <param name="at">Position in the view, from -1 to 1 to the right and up.</param>
    private Vector3 DirectionTo(Vector2 at, Quaternion turn, float view)
    {
        // Half the height of the view at a distance of 1. At 60 degrees this is 0.577, and half
        // the width is 0.577 * 16 / 9 = 1.026.
        float tall = MathF.Tan(float.DegreesToRadians((view > 0f ? view : camera.FieldOfView) / 2f));
        return Vector3.Transform(Vector3.Normalize(new Vector3(at.X * tall * UsualAspectRatio, at.Y * tall, 1f)), turn);
    }

    /// <summary>
    /// Spreads 7 columns and 3 rows over the inner 80 % of the view. Point 10 is in column 3 of row
    /// 1, counted from 0, and so in the middle.
    /// </summary>
    private Vector3 DirectionToPoint(int i, Quaternion turn, float view) =>
        DirectionTo(new Vector2((i % Columns * 2f / (Columns - 1)) - 1f, (i / Columns * 2f / (Rows - 1)) - 1f) * 0.8f, turn, view);

    private void AddFurnitureToCuts(Vector3 feet, Vector3 head, Vector3 eye, Quaternion turn, float view)
    {
        _cutsWithFurniture.Clear();
        _cutsWithFurniture.AddRange(_cuts.Select(c => WithFurniture(c, feet, head)));
        // Cuts that reach deeper into the room can open gaps at the rim. Then all of them go back
        // to the walls, even if just one was at fault.
        if (LooksPastWalls(head, eye, turn, view, Vector3.Normalize(head - feet)))
        {
            _cutsWithFurniture.Clear();
            _cutsWithFurniture.AddRange(_cuts);
        }
    }

    private bool CutsFurniture(List<Plane> cuts, Vector3 eye, Quaternion turn, float view)
    {
        int opened = 0;
        for (int i = 0; i < Columns * Rows && opened < TooManyCutPoints; i++)
        {
            var way = DirectionToPoint(i, turn, view);
            float entry = Camera.Entry(cuts, eye, way);
            if (entry > 0f && float.IsFinite(entry))
            {
                _furniture.Clear();
                Physics.OverlapSphere(eye + (way * (entry + CameraGapMetres)), 0.01f, _furniture, Solid);
                // Low things may be cut open, and anything above 2.2 metres counts as a wall.
                opened += _furniture.Exists(static f => f.Bounds.Size.Y is > MostCutFurnitureHeightMetres and <= MostFurnitureHeightMetres) ? 1 : 0;
            }
        }

        return opened >= TooManyCutPoints;
    }

    private bool LooksPastWalls(Vector3 head, Vector3 eye, Quaternion turn, float view, Vector3 up)
    {
        for (int i = 0; i < RimPoints.Length; i++)
        {
            var way = DirectionToRim(i, turn, view);
            float entry = Camera.Entry(_cutsWithFurniture, eye, way);
            var at = eye + (way * entry);
            // Repeats the rim test of Sees for the moved cuts, but adds no cuts for walls that it
            // meets.
            if (!float.IsFinite(entry) || (MeetsWall(head, at + (up * Vector3.Dot(head - at, up)), out var wall)
                && _cutsWithFurniture.TrueForAll(c => Plane.DotCoordinate(c, wall.Point) >= 0.01f)))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Moves a cut into the room, past the furniture at the wall. A shelf that is cut open would be distracting.</summary>
    private Plane WithFurniture(Plane cut, Vector3 feet, Vector3 head)
    {
        float most = MathF.Min(MostFurnitureDepthMetres, Plane.DotCoordinate(cut, head) - LeastHeadToCutMetres);
        var middle = Vector3.Lerp(feet, head, 0.5f);
        // Moves the middle of the body straight onto the cut, so the search box lies along the
        // wall beside the avatar.
        middle -= cut.Normal * Plane.DotCoordinate(cut, middle);
        _furniture.Clear();
        Physics.OverlapBox(middle, new Vector3(FurnitureSearchMetres, Vector3.Distance(feet, head) * 0.8f, FurnitureMarginMetres), Angles.Look(cut.Normal), _furniture, Solid);
        float front = 0f;
        foreach (var thing in _furniture)
        {
            // The far side of the thing, measured from the cut, plus a margin. With its centre at
            // 0.1 metres and a depth of 0.3, this is 0.1 + 0.15 + 0.2 = 0.45.
            float deep = Plane.DotCoordinate(cut, thing.Bounds.Center) + (Vector3.Dot(Vector3.Abs(cut.Normal), thing.Bounds.Size) / 2f) + FurnitureMarginMetres;
            // A thing that would need a deeper cut than allowed is ignored, and doesn't pull the
            // cut part of the way.
            front = thing.Bounds.Size.Y <= MostFurnitureHeightMetres && deep < most ? MathF.Max(front, deep) : front;
        }

        return cut with { D = cut.D - front };
    }

    private bool IsCut(Vector3 point)
    {
        foreach (var cut in _cuts)
        {
            // The centimetre makes points on the plane itself count as cut, in spite of rounding.
            if (Plane.DotCoordinate(cut, point) < 0.01f)
            {
                return true;
            }
        }

        return false;
    }

    private bool LeavesRoom(Vector3 eye, Vector3 way)
    {
        foreach (var cut in _cuts)
        {
            // An eye in front of a cut that looks towards it would see through the removed wall to
            // the outside.
            if (Plane.DotCoordinate(cut, eye) >= 0f && Plane.DotNormal(cut, way) < 0f)
            {
                return true;
            }
        }

        return false;
    }

    private bool MeetsWall(Vector3 from, Vector3 to, out CastHit hit)
    {
        var way = Vector3.Normalize(to - from);
        while (Physics.Raycast(from, way, out hit, Vector3.Distance(from, to), Solid))
        {
            if (hit.Collider.Bounds.Size.Y > MostFurnitureHeightMetres)
            {
                return true;
            }

            // Goes on just behind the furniture, so that the next cast doesn't meet the same
            // surface again.
            from = hit.Point + (way * 0.01f);
            // Once the target is passed, the distance would grow again and the search would run on
            // beyond it.
            if (Vector3.Dot(to - from, way) <= 0f)
            {
                break;
            }
        }

        return false;
    }

    private bool TryCut(Vector3 head, Vector3 eye, in CastHit hit) =>
        TryCut(head, eye, WithThingsOnWall(new Plane(hit.Normal, -Vector3.Dot(hit.Normal, hit.Point)), head));

    /// <summary>
    /// At 1 metre from the wall, the cut moves the full 0.22 towards the head; at 0.2 metres it
    /// moves 0.12 and leaves 0.08. Below 0.15 metres less than 0.06 is left, and TryCut refuses.
    /// </summary>
    private static Plane WithThingsOnWall(Plane surface, Vector3 head) =>
        surface with { D = surface.D - MathF.Min(WallCutMetres, MathF.Max(0f, Plane.DotCoordinate(surface, head)) * MostCutShareOfWayToHead) };

    private bool TryCut(Vector3 head, Vector3 eye, Plane cut)
    {
        // The eye may stand slightly in front of the cut, up to the depth of the things on the
        // wall.
        if (_cuts.Count == Camera.MostCuts || Plane.DotCoordinate(cut, eye) > WallCutMetres || Plane.DotCoordinate(cut, head) < LeastHeadToCutMetres)
        {
            return false;
        }

        _cuts.Add(cut);
        return true;
    }
}
