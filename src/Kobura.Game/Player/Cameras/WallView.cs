using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places;

namespace Kobura.Game.Player;

/// <summary>
/// Lets a camera stand in or behind a wall where the room is too small for it: what lies behind the walls' surfaces isn't drawn, so
/// that one looks into the room as into a doll's house. It does so only where nothing but the room can be seen.
/// </summary>
internal sealed class WallView(Camera camera)
{
    // Of a usual screen, in parts of its height, and the part of the view that matters: at its very edge a sliver may show.
    private const float Wide = 16f / 9f, Most = 0.92f;

    // Metres before a surface at which it is cut, with what hangs on it.
    private const float Skin = 0.13f;

    // Metres that the camera's object keeps from walls, and half the width of what must be free between head and eye.
    private const float Gap = 0.14f, Slim = 0.06f;

    // Corners and edges of the view.
    private static readonly Vector2[] Rim = [new(-1f, 0f), new(1f, 0f), new(-1f, -1f), new(1f, -1f), new(-1f, 1f), new(1f, 1f), new(0f, -1f), new(0f, 1f)];

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.TARGETS);

    private readonly List<Plane> _cuts = [];

    private PhysicsWorld Physics => camera.World.Get<PhysicsWorld>();

    /// <summary>Whether one could look from an eye at somebody's head and would see the room alone, whatever stands between.</summary>
    public bool Sees(Vector3 feet, Vector3 head, Vector3 eye, Quaternion turn)
    {
        _cuts.Clear();
        CastHit hit;
        var up = Vector3.Normalize(head - feet);
        foreach (var door in camera.World.Live<Door>())
        {
            if (((Door)door).Closes(head, eye, out float at) && !Cut(head, eye, ((Door)door).SideTo(head)))
            {
                return false;
            }
        }

        // Nothing that stays hides the head.
        var to = Vector3.Normalize(head - eye);
        while (Vector3.Distance(head, eye) - Camera.Entry(_cuts, eye, to) is > 0f and var left
            && Physics.SphereCast(head, Slim, -to, out hit, left, Solid) && !IsCut(hit.Point))
        {
            if (!Cut(head, eye, hit))
            {
                return false;
            }
        }

        float tall = Most * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2f));
        for (int i = 0; i < Rim.Length; i++)
        {
            var way = Vector3.Transform(Vector3.Normalize(new Vector3(Rim[i].X * tall * Wide, Rim[i].Y * tall, 1f)), turn);
            float entry = Camera.Entry(_cuts, eye, way);
            if (!float.IsFinite(entry) || LeavesRoom(eye, way))
            {
                return false;
            }

            // What stands about in the room may hide that place, but no wall and no floor.
            var at = eye + (way * (entry + (entry > 0f ? Skin : 0f)));
            float high = Vector3.Dot(at - feet, up);
            var beside = at + (up * (Vector3.Distance(head, feet) - high));
            if (Physics.Raycast(head, beside - head, out hit, Vector3.Distance(head, beside), Solid) && !IsCut(hit.Point))
            {
                // Another wall of the corner. All that was seen before is seen past it too.
                if (!Cut(head, eye, hit))
                {
                    return false;
                }

                i = -1;
            }
            else if (entry > 0f && (high < -0.7f || (high > 1.8f && Physics.Raycast(beside, at - beside, Vector3.Distance(beside, at), Solid))))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Puts the camera's object into the room and lets it look from the eye.</summary>
    public Vector3 Stand(Vector3 feet, Vector3 head, Vector3 eye, Quaternion turn)
    {
        float far = Vector3.Distance(head, eye);
        var place = Physics.SphereCast(head, Gap, eye - head, out var hit, far, Solid) ? head + ((eye - head) * (hit.Distance / far)) : eye;
        Sees(feet, head, eye, turn);
        camera.Cuts.Clear();
        camera.Cuts.AddRange(_cuts);
        camera.Retreat = eye - place;
        return place;
    }

    /// <summary>Sees from where the camera's object is, with nothing cut away.</summary>
    public void Leave()
    {
        camera.Cuts.Clear();
        camera.Retreat = Vector3.Zero;
    }

    private bool IsCut(Vector3 point)
    {
        foreach (var cut in _cuts)
        {
            if (Plane.DotCoordinate(cut, point) < Skin)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether a look from before a cut surface goes out through it.</summary>
    private bool LeavesRoom(Vector3 eye, Vector3 way)
    {
        foreach (var cut in _cuts)
        {
            if (Plane.DotCoordinate(cut, eye) >= 0f && Plane.DotNormal(cut, way) < 0f)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Takes a surface away if the eye is behind it, and the head is not.</summary>
    private bool Cut(Vector3 head, Vector3 eye, in CastHit hit) =>
        Cut(head, eye, new Plane(hit.Normal, -Vector3.Dot(hit.Normal, hit.Point) - Skin));

    private bool Cut(Vector3 head, Vector3 eye, Plane cut)
    {
        if (_cuts.Count == Camera.MostCuts || Plane.DotCoordinate(cut, eye) > Skin || Plane.DotCoordinate(cut, head) < 0f)
        {
            return false;
        }

        _cuts.Add(cut);
        return true;
    }
}
