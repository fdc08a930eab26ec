/*
 * Shows one spawned template on a plain ground and fits the view to it. Show creates the thing and
 * the room, and OnWake adds camera and ground. After that, each late frame joins the bounds of all
 * visible meshes and hands them to Frame, which places camera, ground, shadows and fog by their
 * size. As long as there is no mesh, a written note is framed instead.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura;

/// <summary>A neutral place to look at one thing, which the camera keeps in view.</summary>
internal sealed class ShowRoom : Component
{
    /// <summary>
    /// One full turn takes 15 seconds.
    /// </summary>
    private const float TurnDegreesPerSecond = 24f;

    private static readonly Mesh Floor = Shapes.Cylinder(300f, 0.1f, 96);

    /// <summary>
    /// Show fills in the subject; OnWake fills in the camera and the ground. OnLateFrame relies on
    /// both.
    /// </summary>
    private SceneObject _subject = null!;
    private Camera _camera = null!;
    private Transform _ground = null!;
    private SceneObject? _note;
    private float _turnDegrees;

    public bool IsTurning { get; set; }

    public static void Show(World world, string template, bool turns)
    {
        var home = world.Create("Stage");
        var subject = world.Spawn(template);
        subject.Name = template;
        home.Add<ShowRoom>(s => (s._subject, s.IsTurning) = (subject, turns));
    }

    protected override void OnWake()
    {
        _camera = Object.AddChild("View").Add<Camera>(c => c.FieldOfView = 30f);
        var ground = Object.AddChild("Ground");
        ground.Add<MeshRenderer>(r =>
        {
            r.Mesh = Floor;
            r.Material = new Material("ground") { Tint = World.Get<Atmosphere>().GroundColor };
            r.CastsShadow = false;
        });
        _ground = ground.Transform;
    }

    protected override void OnLateFrame(float seconds)
    {
        if (IsTurning)
        {
            _turnDegrees += seconds * TurnDegreesPerSecond;
        }

        // Worker threads may still be making the thing.
        var boxes = _subject.AllBelow<MeshRenderer>().Where(static r => r.IsLive && r.Mesh is not null).Select(static r => r.ModelledBounds).ToArray();
        // Measured anew in each frame, so the view follows a thing that grows or moves. The first
        // mesh to appear removes the note.
        if (boxes.Length > 0)
        {
            _note?.Destroy();
            _note = null;
            Frame(boxes.Aggregate(static (a, b) => a.Join(b)));
        }
        else
        {
            // Built once and kept; if the meshes vanish again later, a new note is made.
            _note ??= Note();
            Frame(_note.Get<MeshRenderer>()!.ModelledBounds);
        }
    }

    private SceneObject Note()
    {
        var note = new Model();
        note.Post(Palette.Cream, 0f, 0f, 0f, 3.6f, 0.9f, 0.06f, 0.03f);
        Lettering.Write(note, "NOTHING TO SEE", new Vector3(0f, 0.58f, 0.035f), 0.22f, Palette.Navy);
        Lettering.Write(note, "THIS ONLY MARKS A PLACE", new Vector3(0f, 0.26f, 0.035f), 0.14f, Palette.Teal);
        var it = Object.AddChild("Note");
        ModelObjects.Show(it, MeshCutter.Cut(note, float.PositiveInfinity));
        return it;
    }

    private void Frame(Bounds box)
    {
        // The ground sinks with things that reach below zero. 0.051 is slightly more than half of
        // the floor's 0.1, which keeps the two surfaces apart.
        _ground.Position = new Vector3(0f, MathF.Min(0f, box.Min.Y) - 0.051f, 0f);

        // Things with some depth are seen from 24 degrees aside. Flat ones, such as the note with
        // 3.6 by 0.06, are seen from the front.
        float aside = box.Size.Z > box.Size.X * 0.4f ? 24f : 0f;
        _camera.Transform.LocalAngles = new Vector3(9f, 180f + aside + _turnDegrees, 0f);
        // Half the field of view as a slope: 30 degrees give tan 15° = 0.268, and in a window of
        // 1280x720 across is 0.476.
        float up = MathF.Tan(_camera.FieldOfView * MathF.PI / 360f);
        float across = up * World.Interface.PixelSize.X / World.Interface.PixelSize.Y;
        float distance = 0.5f;
        for (int i = 0; i < 8; i++)
        {
            // The three bits of i choose the signs: 5 is binary 101 and gives (+, -, +).
            var corner = new Vector3((i & 1) == 0 ? -1f : 1f, (i & 2) == 0 ? -1f : 1f, (i & 4) == 0 ? -1f : 1f) * box.Size / 2f;
            var seen = _camera.Transform.InverseDirection(corner);
            // A corner lies at depth distance + seen.Z and fits if |X| is at most across times
            // that depth, likewise for Y. With X = 1, across = 0.5 and Z = -0.5, the distance must
            // be 2.5. The largest need of all corners wins.
            distance = MathF.Max(distance, MathF.Max(MathF.Abs(seen.X) / across, MathF.Abs(seen.Y) / up) - seen.Z);
        }

        distance *= 1.06f;
        _camera.Transform.Position = box.Center - (_camera.Transform.Forward * distance);
        // Both planes grow with the distance, so large things aren't cut off: 200 metres give 4
        // and 800.
        _camera.NearMetres = MathF.Max(0.05f, distance * 0.02f);
        _camera.FarMetres = MathF.Max(400f, distance * 4f);
        var graphics = World.Get<Graphics>();
        // Rounding changes the reach only in whole steps while the distance varies slightly. A
        // distance of 10 gives 20.
        graphics.Quality = graphics.Quality with { ShadowReach = Math.Clamp(MathF.Round(distance) * 2f, 4f, 60f) };
        var sky = World.Get<Atmosphere>();
        sky.SunDirection = Vector3.Normalize(new Vector3(0.45f, -0.8f, -0.55f));
        (sky.FogColor, sky.FogStartMetres, sky.FogEndMetres) = (sky.SkyHorizon, distance * 1.8f, distance * 9f);
    }
}
